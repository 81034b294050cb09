// The stock colour of all three is "#3378F7".

export const addPhotoIconXml = `<svg width="20" height="20" viewBox="0 0 20 20" fill="none" xmlns="http://www.w3.org/2000/svg">
<g stroke="#3378F7" stroke-width="1.5" stroke-linecap="round" stroke-linejoin="round">
<rect x="2.75" y="2.75" width="14.5" height="14.5" rx="2.5"/>
<circle cx="7" cy="7" r="1.5"/>
<path d="m17.25 12.25-4-4-9 9"/>
</g>
</svg>`;

/**
 * The fold is a path of its own: from 11.5,2 it goes 4.25 down and 4.25 right, ending at
 * 15.75,6.25, where the sheet's slanted corner ends too.
 */
export const addFileIconXml = `<svg width="20" height="20" viewBox="0 0 20 20" fill="none" xmlns="http://www.w3.org/2000/svg">
<g stroke="#3378F7" stroke-width="1.5" stroke-linecap="round" stroke-linejoin="round">
<path d="M11.5 2H6a1.75 1.75 0 0 0-1.75 1.75v12.5C4.25 17.22 5.03 18 6 18h8a1.75 1.75 0 0 0 1.75-1.75v-10L11.5 2Z"/>
<path d="M11.5 2v4.25h4.25"/>
</g>
</svg>`;

/**
 * The canvas and stroke width match the other two, so all three look equally heavy at one size.
 * Lens and hump are both centred on 10, the middle of the canvas.
 */
export const openCameraIconXml = `<svg width="20" height="20" viewBox="0 0 20 20" fill="none" xmlns="http://www.w3.org/2000/svg">
<g stroke="#3378F7" stroke-width="1.5" stroke-linecap="round" stroke-linejoin="round">
<path d="M18.25 15.25a1.5 1.5 0 0 1-1.5 1.5H3.25a1.5 1.5 0 0 1-1.5-1.5V7a1.5 1.5 0 0 1 1.5-1.5h2.9L7.6 3.25h4.8l1.45 2.25h2.9a1.5 1.5 0 0 1 1.5 1.5v8.25Z"/>
<circle cx="10" cy="10.75" r="3"/>
</g>
</svg>`;
