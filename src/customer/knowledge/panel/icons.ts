/** An arrow as on the enter key: the text goes where the agent writes. */
export const insertIconXml = `<svg width="16" height="16" viewBox="0 0 16 16" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M13.5 3v4.5a2 2 0 0 1-2 2H3M6 6.5l-3 3 3 3" stroke="#004E96" stroke-width="1.5" stroke-linecap="round" stroke-linejoin="round"/>
</svg>`;

/** A light bulb. */
export const internalNoteIconXml = `<svg width="24" height="24" viewBox="0 0 24 24" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M9.5 17.5v-1.7c0-.7-.4-1.3-.9-1.8a5.5 5.5 0 1 1 6.8 0c-.5.5-.9 1.1-.9 1.8v1.7ZM10 20.5h4" stroke="#B98900" stroke-width="1.6" stroke-linecap="round" stroke-linejoin="round"/>
</svg>`;

/** A person who speaks. */
export const suggestedTopicIconXml = `<svg width="12" height="12" viewBox="0 0 12 12" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M4.5 5.75a1.75 1.75 0 1 0 0-3.5 1.75 1.75 0 0 0 0 3.5ZM1.25 10v-.5a2 2 0 0 1 2-2h2.5a2 2 0 0 1 2 2v.5M8.25 2.75a2.2 2.2 0 0 1 0 2.5M9.75 1.5a4.3 4.3 0 0 1 0 5" stroke="#F48F18" stroke-linecap="round" stroke-linejoin="round"/>
</svg>`;
