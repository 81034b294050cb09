/** Stock colour: "#1A1C1D". */
export const sendIconXml = `<svg width="17" height="17" viewBox="0 0 17 17" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M2.1.9 16 7.7a.9.9 0 0 1 0 1.6L2.1 16.1a.9.9 0 0 1-1.25-1.05L2.3 9.7l7.2-1.2-7.2-1.2L.85 1.95A.9.9 0 0 1 2.1.9Z" fill="#1A1C1D"/>
</svg>`;

/** Stock colour: "black". */
export const plusIconXml = `<svg width="15" height="15" viewBox="0 0 15 15" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M7.5 1.5v12M1.5 7.5h12" stroke="black" stroke-width="1.5" stroke-linecap="round"/>
</svg>`;

/** Stock colour: "#5C5F62". */
export const formatIconXml = `<svg width="16" height="16" viewBox="0 0 16 16" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M.7 14 3 7.5 5.3 14M1.5 12h3M7.3 14l4-12 4 12M8.6 10.3H14" stroke="#5C5F62" stroke-width="1.35" stroke-linecap="round" stroke-linejoin="round"/>
</svg>`;

/** Stock colour: "black". */
export const privateNoteIconXml = `<svg width="20" height="20" viewBox="0 0 20 20" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M12 18H4a2 2 0 0 1-2-2V4a2 2 0 0 1 2-2h12a2 2 0 0 1 2 2v8l-6 6Zm0 0v-4a2 2 0 0 1 2-2h4M6 6.5h8M6 10h4" stroke="black" stroke-width="1.6" stroke-linecap="round" stroke-linejoin="round"/>
</svg>`;
