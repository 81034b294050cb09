/**
 * Draws an "i" in a ring, painted with the colour name "black", so no hex code finds anything to
 * replace.
 */
export const infoIconXml = `<svg width="24" height="24" viewBox="0 0 24 24" fill="none" xmlns="http://www.w3.org/2000/svg">
<path fill-rule="evenodd" clip-rule="evenodd" d="M12 2a10 10 0 1 0 0 20a10 10 0 0 0 0-20Zm0 1.5a8.5 8.5 0 1 1 0 17a8.5 8.5 0 0 1 0-17ZM12 7a1 1 0 1 0 0 2a1 1 0 0 0 0-2Zm0 3.5a.75.75 0 0 0-.75.75v5a.75.75 0 0 0 1.5 0v-5a.75.75 0 0 0-.75-.75Z" fill="black"/>
</svg>`;
