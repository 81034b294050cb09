// They take the colour of the row that they stand in, unless they name their own.

export const personIconXml = `<svg width="16" height="16" viewBox="0 0 16 16" xmlns="http://www.w3.org/2000/svg">
<path d="M8 7.5a3 3 0 1 0 0-6 3 3 0 0 0 0 6ZM2.25 14.25a5.75 5.25 0 0 1 11.5 0Z"/>
</svg>`;

export const teamIconXml = `<svg width="16" height="16" viewBox="0 0 16 16" xmlns="http://www.w3.org/2000/svg">
<path d="M5.75 7.25a2.5 2.5 0 1 0 0-5 2.5 2.5 0 0 0 0 5ZM.75 13.5a5 4.75 0 0 1 10 0ZM11.25 7.5a2 2 0 1 0-.9-3.8 3.9 3.9 0 0 1-.6 3.2c.4.4.9.6 1.5.6ZM12 13.5h3.25a4 4 0 0 0-5-4 6.2 6.2 0 0 1 1.75 4Z"/>
</svg>`;

/** Something is there. */
export const filledMarkXml = `<svg width="16" height="16" viewBox="0 0 16 16" xmlns="http://www.w3.org/2000/svg">
<circle cx="8" cy="8" r="7"/>
<path d="m5 8.2 2.1 2.1 4-4.4" fill="none" stroke="#FFFFFF" stroke-width="1.5" stroke-linecap="round" stroke-linejoin="round"/>
</svg>`;

/** Nothing is there yet. */
export const emptyMarkXml = `<svg width="16" height="16" viewBox="0 0 16 16" xmlns="http://www.w3.org/2000/svg">
<g fill="none" stroke="#8D9398" stroke-width="1.2" stroke-linecap="round" stroke-linejoin="round">
<circle cx="8" cy="8" r="6.4"/>
<path d="m5 8.2 2.1 2.1 4-4.4"/>
</g>
</svg>`;
