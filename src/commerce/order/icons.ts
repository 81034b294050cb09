/** A closed parcel. It stands for a product without a picture and before shipping addresses. */
export const packageIconXml = `<svg width="64" height="64" viewBox="0 0 473.8 473.8" fill="none" xmlns="http://www.w3.org/2000/svg">
<path stroke="#000000" stroke-width="26" stroke-linejoin="round" stroke-linecap="round" d="M236.9 27 418.8 131.9v210L236.9 446.8 55 341.9v-210ZM55 131.9l181.9 105 181.9-105M236.9 236.9v209.9M118 95.5l181.9 105v72l54-31.2v-72L172 64.3"/>
</svg>`;

/** A receipt, before billing addresses. */
export const receiptIconXml = `<svg width="64" height="64" viewBox="0 0 512 512" fill="none" xmlns="http://www.w3.org/2000/svg">
<g fill="#000000" fill-rule="evenodd">
<path d="M56 44 100 10l44 34 44-34 44 34 44-34 44 34 44-34 44 34v260h64v150a48 48 0 0 1-48 48H104a48 48 0 0 1-48-48ZM86 62v392a18 18 0 0 0 18 18h282a48 48 0 0 1-8-27V62l-14-11-44 34-44-34-44 34-44-34-44 34-44-34ZM408 334v114a17 17 0 0 0 34 0V334Z"/>
<path d="M217 122h30v17c18 4 31 16 34 34h-31c-3-6-9-9-18-9-11 0-18 4-18 11 0 8 8 10 24 14 23 5 45 13 45 38 0 20-15 34-36 38v17h-30v-17c-20-4-34-17-36-37h31c2 8 9 12 20 12 12 0 20-4 20-12 0-9-10-11-26-15-21-5-43-12-43-37 0-19 14-33 34-37Z"/>
<path d="M122 187h38v30h-38ZM304 187h38v30h-38Z"/>
<path d="M122 310h30v30h-30ZM176 310h166v30H176ZM122 364h30v30h-30ZM176 364h166v30H176ZM122 418h30v30h-30ZM176 418h166v30H176Z"/>
</g>
</svg>`;
