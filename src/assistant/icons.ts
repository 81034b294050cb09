/** Stock colour: "#202223". */
export const assistEmailIconXml = `<svg width="16" height="16" viewBox="0 0 16 16" fill="none" xmlns="http://www.w3.org/2000/svg">
<path fill-rule="evenodd" d="M3 2.5h10A1.5 1.5 0 0 1 14.5 4v8a1.5 1.5 0 0 1-1.5 1.5H3A1.5 1.5 0 0 1 1.5 12V4A1.5 1.5 0 0 1 3 2.5Zm.6 1.2L8 7.4l4.4-3.7H3.6Zm9.7 1L8 9 2.7 4.7V12c0 .2.1.3.3.3h10c.2 0 .3-.1.3-.3V4.7Z" fill="#202223"/>
</svg>`;

/** Stock colour: "#000". */
export const assistChatIconXml = `<svg width="20" height="20" viewBox="0 0 20 20" fill="none" xmlns="http://www.w3.org/2000/svg">
<path fill-rule="evenodd" d="M4 2.5h12a2 2 0 0 1 2 2v8a2 2 0 0 1-2 2h-5.5L6.5 18v-3.5H4a2 2 0 0 1-2-2v-8a2 2 0 0 1 2-2ZM4 4a.5.5 0 0 0-.5.5v8a.5.5 0 0 0 .5.5h4v2.1L10 13h6a.5.5 0 0 0 .5-.5v-8A.5.5 0 0 0 16 4H4Zm2 2.25h8v1.5H6v-1.5Zm0 3h5v1.5H6v-1.5Z" fill="#000"/>
</svg>`;

/** Stock colour: "black". */
export const assistSmsIconXml = `<svg width="57" height="50" viewBox="0 0 57 50" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M36 7H9a6 6 0 0 0-6 6v20a6 6 0 0 0 6 6h6v9l11-9h19a6 6 0 0 0 6-6V21h-3.5v12a2.5 2.5 0 0 1-2.5 2.5H24.8l-6.3 5.2v-5.2H9A2.5 2.5 0 0 1 6.5 33V13A2.5 2.5 0 0 1 9 10.5h27V7Z" fill="black"/>
<path d="M18.2 18.2c-1-.8-2.3-1.2-3.7-1.2-2.5 0-4.3 1.3-4.3 3.3 0 2.1 1.8 2.8 3.7 3.4 1.4.4 2 .7 2 1.4 0 .7-.7 1.1-1.7 1.1-1.2 0-2.3-.5-3.3-1.4l-1.4 2c1.2 1.1 2.8 1.7 4.7 1.7 2.6 0 4.5-1.3 4.5-3.5 0-2.2-1.8-2.9-3.8-3.5-1.3-.4-1.9-.6-1.9-1.3 0-.6.6-.9 1.5-.9 1 0 1.9.3 2.6.9l1.1-2ZM20.7 28.3V17.2h2.7l3.1 5 3.1-5h2.7v11.1h-2.6v-7l-3.2 4.9-3.2-4.9v7h-2.6ZM43.1 18.2c-1-.8-2.3-1.2-3.7-1.2-2.5 0-4.3 1.3-4.3 3.3 0 2.1 1.8 2.8 3.7 3.4 1.4.4 2 .7 2 1.4 0 .7-.7 1.1-1.7 1.1-1.2 0-2.3-.5-3.3-1.4l-1.4 2c1.2 1.1 2.8 1.7 4.7 1.7 2.6 0 4.5-1.3 4.5-3.5 0-2.2-1.8-2.9-3.8-3.5-1.3-.4-1.9-.6-1.9-1.3 0-.6.6-.9 1.5-.9 1 0 1.9.3 2.6.9l1.1-2Z" fill="black"/>
<path d="M48 2a7 7 0 1 1 0 14 7 7 0 0 1 0-14Z" fill="black"/>
</svg>`;

/** Stock colour: "#5C5F62". */
export const assistSocialIconXml = `<svg width="20" height="20" viewBox="0 0 20 20" fill="none" xmlns="http://www.w3.org/2000/svg">
<path fill-rule="evenodd" d="M10 2a8 8 0 1 1-3.6 15.15L2 18l.85-4.4A8 8 0 0 1 10 2Zm0 1.5a6.5 6.5 0 0 0-5.7 9.6l-.4 3 3-.5A6.5 6.5 0 1 0 10 3.5Z" fill="#5C5F62"/>
<path d="M10 13.8 6.9 10.7a2.1 2.1 0 0 1 3-3l.1.1.1-.1a2.1 2.1 0 0 1 3 3L10 13.8Z" fill="#5C5F62"/>
</svg>`;

/** Stock colour: "#5C5F62". */
export const editIconXml = `<svg width="14" height="14" viewBox="0 0 16 15" fill="none" xmlns="http://www.w3.org/2000/svg">
<path fill-rule="evenodd" d="M10.9 1.4a2 2 0 0 1 2.8 0l.4.4a2 2 0 0 1 0 2.8l-8.5 8.5-4 .9a.6.6 0 0 1-.7-.7l.9-4 9.1-7.9Zm1 1.1-1.2 1.2 2.2 2.2 1.2-1.2a.6.6 0 0 0 0-.8l-1.4-1.4a.6.6 0 0 0-.8 0ZM9.6 4.8 3 11.3l-.4 1.8 1.8-.4L11 6.2 9.6 4.8Z" fill="#5C5F62"/>
</svg>`;

/** Stock colour: "#7073FF". */
export const suggestReplyIconXml = `<svg width="16" height="17" viewBox="0 0 16 17" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M6.2 1.5c.6 3.3 1.7 4.4 5 5-3.3.6-4.4 1.7-5 5-.6-3.3-1.7-4.4-5-5 3.3-.6 4.4-1.7 5-5Z" fill="#7073FF"/>
<path d="M12 10c.4 2 1 2.6 3 3-2 .4-2.6 1-3 3-.4-2-1-2.6-3-3 2-.4 2.6-1 3-3Z" fill="#7073FF"/>
</svg>`;

/** Stock colour: "#7073FF". */
export const summarizeIconXml = `<svg width="16" height="17" viewBox="0 0 16 17" fill="none" xmlns="http://www.w3.org/2000/svg">
<path fill-rule="evenodd" d="M4 1.5h8a2.5 2.5 0 0 1 2.5 2.5v9a2.5 2.5 0 0 1-2.5 2.5H4A2.5 2.5 0 0 1 1.5 13V4A2.5 2.5 0 0 1 4 1.5Zm0 1.3A1.2 1.2 0 0 0 2.8 4v9c0 .7.5 1.2 1.2 1.2h8c.7 0 1.2-.5 1.2-1.2V4c0-.7-.5-1.2-1.2-1.2H4Zm.5 2.4h7v1.3h-7V5.2Zm0 2.7h4.5v1.3H4.5V7.9Zm0 2.7h7v1.3h-7v-1.3Z" fill="#7073FF"/>
</svg>`;

/** Stock colour: "#5C5F62". */
export const insertIconXml = `<svg width="16" height="16" viewBox="0 0 16 16" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M14 2.3a.7.7 0 0 0-.7-.7C8.2 1.6 5.3 4.5 5.3 9.6v2L3.2 9.5a.7.7 0 0 0-1 1l3.3 3.3a.7.7 0 0 0 1 0l3.3-3.3a.7.7 0 0 0-1-1l-2.1 2.1v-2c0-4.3 2.3-6.6 6.6-6.6.4 0 .7-.3.7-.7Z" fill="#5C5F62"/>
</svg>`;

/** Stock colour: "#5C5F62". */
export const discardIconXml = `<svg width="16" height="17" viewBox="0 0 18 18" fill="none" xmlns="http://www.w3.org/2000/svg">
<path fill-rule="evenodd" d="M7.5 1.5h3A1.5 1.5 0 0 1 12 3v.75h3.25a.75.75 0 0 1 0 1.5h-.6l-.8 9.4a2 2 0 0 1-2 1.85h-5.7a2 2 0 0 1-2-1.85l-.8-9.4h-.6a.75.75 0 0 1 0-1.5H6V3a1.5 1.5 0 0 1 1.5-1.5Zm0 1.5v.75h3V3h-3ZM4.86 5.25l.78 9.27c.02.27.24.48.51.48h5.7c.27 0 .49-.21.51-.48l.78-9.27H4.86ZM7.5 7.5c.41 0 .75.34.75.75V12a.75.75 0 0 1-1.5 0V8.25c0-.41.34-.75.75-.75Zm3 0c.41 0 .75.34.75.75V12a.75.75 0 0 1-1.5 0V8.25c0-.41.34-.75.75-.75Z" fill="#5C5F62"/>
</svg>`;

/** Stock colour: "#202223". */
export const voiceSparkIconXml = `<svg width="16" height="16" viewBox="0 0 16 16" fill="none" xmlns="http://www.w3.org/2000/svg">
<path fill-rule="evenodd" d="M6.5 2A2.5 2.5 0 0 1 9 4.5V8a2.5 2.5 0 0 1-5 0V4.5A2.5 2.5 0 0 1 6.5 2Zm0 1.2c-.7 0-1.3.6-1.3 1.3V8a1.3 1.3 0 0 0 2.6 0V4.5c0-.7-.6-1.3-1.3-1.3ZM2.6 7.5c.3 0 .6.3.6.6a3.3 3.3 0 0 0 6.6 0 .6.6 0 0 1 1.2 0 4.5 4.5 0 0 1-3.9 4.45v1.45a.6.6 0 0 1-1.2 0v-1.45A4.5 4.5 0 0 1 2 8.1c0-.3.3-.6.6-.6Z" fill="#202223"/>
<path d="M12.5 1c.3 1.6.9 2.2 2.5 2.5-1.6.3-2.2.9-2.5 2.5-.3-1.6-.9-2.2-2.5-2.5 1.6-.3 2.2-.9 2.5-2.5ZM13.5 9.5c.2 1 .5 1.3 1.5 1.5-1 .2-1.3.5-1.5 1.5-.2-1-.5-1.3-1.5-1.5 1-.2 1.3-.5 1.5-1.5Z" fill="#202223"/>
</svg>`;

/** Stock colour: "#202223". */
export const globeIconXml = `<svg width="16" height="16" viewBox="0 0 16 16" fill="none" xmlns="http://www.w3.org/2000/svg">
<path fill-rule="evenodd" d="M8 1.5a6.5 6.5 0 1 1 0 13 6.5 6.5 0 0 1 0-13ZM5.87 3.15A5.3 5.3 0 0 0 2.74 7.4h2.22c.06-1.65.4-3.14.91-4.25Zm4.26 0c.51 1.11.85 2.6.91 4.25h2.22a5.3 5.3 0 0 0-3.13-4.25ZM8 2.7c-.75 0-1.73 1.85-1.84 4.7h3.68C9.73 4.55 8.75 2.7 8 2.7ZM2.74 8.6a5.3 5.3 0 0 0 3.13 4.25c-.51-1.11-.85-2.6-.91-4.25H2.74Zm3.42 0c.11 2.85 1.09 4.7 1.84 4.7s1.73-1.85 1.84-4.7H6.16Zm4.88 0c-.06 1.65-.4 3.14-.91 4.25a5.3 5.3 0 0 0 3.13-4.25h-2.22Z" fill="#202223"/>
</svg>`;

/** Stock colour: "#004E96". */
export const retryIconXml = `<svg width="14" height="14" viewBox="0 0 14 14" fill="none" xmlns="http://www.w3.org/2000/svg">
<g clip-path="url(#retry)" stroke="#004E96" stroke-width="1.2" stroke-linecap="round" stroke-linejoin="round">
<path d="M12.2 7A5.2 5.2 0 1 1 10.6 3.25L12.2 4.8"/>
<path d="M12.2 1.8v3h-3" stroke="#004E96"/>
</g>
<defs><clipPath id="retry"><path fill="white" d="M.6.6h12.8v12.8H.6z"/></clipPath></defs>
</svg>`;

/** Stock colour: "white". */
export const sendIconXml = `<svg width="17" height="17" viewBox="0 0 17 16" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M2.3.7 15.7 7.25a.85.85 0 0 1 0 1.5L2.3 15.3a.85.85 0 0 1-1.18-1L2.5 9.1 9.2 8 2.5 6.9 1.12 1.7a.85.85 0 0 1 1.18-1Z" fill="white"/>
</svg>`;

/** Stock colour: "#B98900". */
export const noticeIconXml = `<svg width="16" height="16" viewBox="0 0 16 16" fill="none" xmlns="http://www.w3.org/2000/svg">
<path fill-rule="evenodd" d="M8 1.5a6.5 6.5 0 1 1 0 13 6.5 6.5 0 0 1 0-13Zm0 1.3a5.2 5.2 0 1 0 0 10.4A5.2 5.2 0 0 0 8 2.8Zm-.7 2h1.4v4H7.3v-4Zm.7 5a.85.85 0 1 1 0 1.7.85.85 0 0 1 0-1.7Z" fill="#B98900"/>
</svg>`;
