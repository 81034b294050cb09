/** Stock colours: disc "#FAFBFB", rim "#F1F2F3", cross "#5C5F62". */
export const closeCircleIconXml = `<svg width="28" height="28" viewBox="0 0 28 28" fill="none" xmlns="http://www.w3.org/2000/svg">
<circle cx="14" cy="14" r="13.5" fill="#FAFBFB" stroke="#F1F2F3"/>
<path d="M9.53 10.59a.75.75 0 0 1 1.06-1.06L14 12.94l3.41-3.41a.75.75 0 1 1 1.06 1.06L15.06 14l3.41 3.41a.75.75 0 1 1-1.06 1.06L14 15.06l-3.41 3.41a.75.75 0 0 1-1.06-1.06L12.94 14l-3.41-3.41Z" fill="#5C5F62"/>
</svg>`;
