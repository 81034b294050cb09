/** Stock colour: "#5C5F62". */
export const hashIconXml = `<svg width="12" height="14" viewBox="0 0 12 14" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M4.87.76a.75.75 0 0 1 .62.86L5.2 3.5h3.23l.33-2.11a.75.75 0 0 1 1.48.23L9.95 3.5h1.3a.75.75 0 0 1 0 1.5H9.72l-.62 4h1.4a.75.75 0 0 1 0 1.5H8.87l-.33 2.11a.75.75 0 1 1-1.48-.23l.29-1.88H4.12l-.33 2.11a.75.75 0 1 1-1.48-.23l.29-1.88H.75a.75.75 0 0 1 0-1.5h2.08l.62-4H1.5a.75.75 0 0 1 0-1.5h2.18l.33-2.11a.75.75 0 0 1 .86-.63ZM4.97 5l-.62 4h3.23l.62-4H4.97Z" fill="#5C5F62" fill-rule="evenodd" clip-rule="evenodd"/>
</svg>`;
