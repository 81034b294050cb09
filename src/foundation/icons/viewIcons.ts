// The stock colours that callers replace: "#1A1C1D" of mentions and all views, "#202223" of drafts,
// closed and snoozed, "#5C5F62" of unassigned and awaiting reply, "#666666" of the trash.

/** What stands before the name of a built-in view: a drawing, or the address of the agent's picture. */
export type ViewIconSource = { xml: string } | { picture: string };

/**
 * The lines are filled outlines 1.2 units wide, not strokes, so a new thickness means new
 * coordinates. The inner circle (radius 1.8) runs against the direction of the outer one (radius
 * 3), which keeps its middle open under the default fill rule; run the same way, it would fill in.
 */
export const mentionsIconXml = `<svg width="16" height="16" viewBox="0 0 16 16" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M5 8a3 3 0 1 1 6 0a3 3 0 1 1 -6 0ZM6.2 8a1.8 1.8 0 1 0 3.6 0a1.8 1.8 0 1 0 -3.6 0ZM11.44 13.51A6.5 6.5 0 1 1 14.5 8A.6 .6 0 0 1 13.3 8A5.3 5.3 0 1 0 10.81 12.49A.6 .6 0 0 1 11.44 13.51ZM14.5 8L14.5 8.9A.6 .6 0 0 1 13.3 8.9L13.3 8A.6 .6 0 0 1 14.5 8ZM14.5 8.9A2.35 2.35 0 0 1 9.8 8.9A.6 .6 0 0 1 11 8.9A1.15 1.15 0 0 0 13.3 8.9A.6 .6 0 0 1 14.5 8.9ZM9.8 8.9L9.8 5.7A.6 .6 0 0 1 11 5.7L11 8.9A.6 .6 0 0 1 9.8 8.9Z" fill="#1A1C1D"/>
</svg>`;

/**
 * The frame reaches from 1.7 to 14.3 and its counter-running inner edge from 2.9 to 13.1, which
 * leaves a line of 1.2. The five bars of the tray overlap one another and the frame; an even-odd
 * fill rule would punch holes where they meet.
 */
export const allViewsIconXml = `<svg width="16" height="16" viewBox="0 0 16 16" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M4.3 1.7h7.4a2.6 2.6 0 0 1 2.6 2.6v7.4a2.6 2.6 0 0 1 -2.6 2.6h-7.4a2.6 2.6 0 0 1 -2.6 -2.6v-7.4a2.6 2.6 0 0 1 2.6 -2.6ZM4.3 2.9a1.4 1.4 0 0 0 -1.4 1.4v7.4a1.4 1.4 0 0 0 1.4 1.4h7.4a1.4 1.4 0 0 0 1.4 -1.4v-7.4a1.4 1.4 0 0 0 -1.4 -1.4ZM2.3 8.8L5.2 8.8A.6 .6 0 0 1 5.2 10L2.3 10A.6 .6 0 0 1 2.3 8.8ZM5.7 9.07L6.8 10.77A.6 .6 0 0 1 5.8 11.43L4.7 9.73A.6 .6 0 0 1 5.7 9.07ZM6.3 10.5L9.7 10.5A.6 .6 0 0 1 9.7 11.7L6.3 11.7A.6 .6 0 0 1 6.3 10.5ZM9.2 10.77L10.3 9.07A.6 .6 0 0 1 11.3 9.73L10.2 11.43A.6 .6 0 0 1 9.2 10.77ZM10.8 8.8L13.7 8.8A.6 .6 0 0 1 13.7 10L10.8 10A.6 .6 0 0 1 10.8 8.8Z" fill="#1A1C1D"/>
</svg>`;

/**
 * A person with a cross to the right. Lines are 1.5 units wide in a box of 20, the same share as
 * 1.2 in the boxes of 16, so both kinds look equally heavy when shown at one size.
 */
export const unassignedIconXml = `<svg width="20" height="20" viewBox="0 0 20 20" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M4.35 6.6a3.65 3.65 0 1 1 7.3 0a3.65 3.65 0 1 1 -7.3 0ZM5.85 6.6a2.15 2.15 0 1 0 4.3 0a2.15 2.15 0 1 0 -4.3 0ZM1.85 16.9A6.15 6.15 0 0 1 14.15 16.9A.75 .75 0 0 1 12.65 16.9A4.65 4.65 0 0 0 3.35 16.9A.75 .75 0 0 1 1.85 16.9ZM2.6 16.15L13.4 16.15A.75 .75 0 0 1 13.4 17.65L2.6 17.65A.75 .75 0 0 1 2.6 16.15ZM14.93 6.67L18.13 9.87A.75 .75 0 0 1 17.07 10.93L13.87 7.73A.75 .75 0 0 1 14.93 6.67ZM18.13 7.73L14.93 10.93A.75 .75 0 0 1 13.87 9.87L17.07 6.67A.75 .75 0 0 1 18.13 7.73Z" fill="#5C5F62"/>
</svg>`;

/**
 * Seven round-ended bars make the pencil and the line beside its tip. The pencil's body is open
 * because no bar covers it, not because a shape is cut out, so moving one bar leaves a gap in the
 * outline.
 */
export const draftsIconXml = `<svg width="16" height="16" viewBox="0 0 16 16" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M2.12 13.16L2.82 10.26A.6 .6 0 0 1 3.98 10.54L3.28 13.44A.6 .6 0 0 1 2.12 13.16ZM2.98 9.98L10.18 2.78A.6 .6 0 0 1 11.02 3.62L3.82 10.82A.6 .6 0 0 1 2.98 9.98ZM11.02 2.78L13.22 4.98A.6 .6 0 0 1 12.38 5.82L10.18 3.62A.6 .6 0 0 1 11.02 2.78ZM13.22 5.82L6.02 13.02A.6 .6 0 0 1 5.18 12.18L12.38 4.98A.6 .6 0 0 1 13.22 5.82ZM5.74 13.18L2.84 13.88A.6 .6 0 0 1 2.56 12.72L5.46 12.02A.6 .6 0 0 1 5.74 13.18ZM9.32 4.48L11.52 6.68A.6 .6 0 0 1 10.68 7.52L8.48 5.32A.6 .6 0 0 1 9.32 4.48ZM9.4 12.7L13.3 12.7A.6 .6 0 0 1 13.3 13.9L9.4 13.9A.6 .6 0 0 1 9.4 12.7Z" fill="#202223"/>
</svg>`;

/**
 * An hourglass that mirrors itself around the point 10,10, where the four slanting bars meet. A
 * change to one half needs its counterpart at 20 minus the coordinate: the top edge at 2.15
 * answers to the bottom edge at 17.85.
 */
export const awaitingReplyIconXml = `<svg width="20" height="20" viewBox="0 0 20 20" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M4.8 2.15L15.2 2.15A.75 .75 0 0 1 15.2 3.65L4.8 3.65A.75 .75 0 0 1 4.8 2.15ZM4.8 16.35L15.2 16.35A.75 .75 0 0 1 15.2 17.85L4.8 17.85A.75 .75 0 0 1 4.8 16.35ZM6.95 2.9L6.95 5.6A.75 .75 0 0 1 5.45 5.6L5.45 2.9A.75 .75 0 0 1 6.95 2.9ZM6.77 5.11L10.57 9.51A.75 .75 0 0 1 9.43 10.49L5.63 6.09A.75 .75 0 0 1 6.77 5.11ZM9.43 9.51L13.23 5.11A.75 .75 0 0 1 14.37 6.09L10.57 10.49A.75 .75 0 0 1 9.43 9.51ZM13.05 5.6L13.05 2.9A.75 .75 0 0 1 14.55 2.9L14.55 5.6A.75 .75 0 0 1 13.05 5.6ZM5.45 17.1L5.45 14.4A.75 .75 0 0 1 6.95 14.4L6.95 17.1A.75 .75 0 0 1 5.45 17.1ZM5.63 13.91L9.43 9.51A.75 .75 0 0 1 10.57 10.49L6.77 14.89A.75 .75 0 0 1 5.63 13.91ZM10.57 9.51L14.37 13.91A.75 .75 0 0 1 13.23 14.89L9.43 10.49A.75 .75 0 0 1 10.57 9.51ZM14.55 14.4L14.55 17.1A.75 .75 0 0 1 13.05 17.1L13.05 14.4A.75 .75 0 0 1 14.55 14.4Z" fill="#5C5F62"/>
</svg>`;

/**
 * Real strokes this time: the group hands its colour and width down to the four paths, so the
 * colour stands in the text once. The paths also inherit `fill="none"` from the root; without it
 * the bin would be filled black.
 */
export const trashIconXml = `<svg width="20" height="20" viewBox="0 0 20 20" fill="none" xmlns="http://www.w3.org/2000/svg">
<g stroke="#666666" stroke-width="1.5" stroke-linecap="round" stroke-linejoin="round">
<path d="M3.5 5.25h13"/>
<path d="M7.25 5.25V4c0-.83.67-1.5 1.5-1.5h2.5c.83 0 1.5.67 1.5 1.5v1.25"/>
<path d="m5 5.25.68 10.62a1.75 1.75 0 0 0 1.75 1.63h5.14a1.75 1.75 0 0 0 1.75-1.63L15 5.25"/>
<path d="M8.5 8.75v5M11.5 8.75v5"/>
</g>
</svg>`;

/**
 * The stroke lies half on each side of the circle, so radius 6 and width 1.2 reach 6.6 from the
 * centre, from 1.4 to 14.6. A radius above 7.4 would be clipped by the box.
 */
export const closedIconXml = `<svg width="16" height="16" viewBox="0 0 16 16" fill="none" xmlns="http://www.w3.org/2000/svg">
<g stroke="#202223" stroke-width="1.2" stroke-linecap="round" stroke-linejoin="round">
<circle cx="8" cy="8" r="6"/>
<path d="m5.4 8.2 1.8 1.8 3.4-3.7"/>
</g>
</svg>`;

/**
 * Two letters Z, a large one at the lower left and a small one at the upper right. Each is three
 * filled bars, upper, slanting and lower, whose rounded ends overlap at the corners to close the
 * joints.
 */
export const snoozedIconXml = `<svg width="16" height="16" viewBox="0 0 16 16" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M2.6 5.8L8.4 5.8A.6 .6 0 0 1 8.4 7L2.6 7A.6 .6 0 0 1 2.6 5.8ZM8.86 6.79L3.06 13.69A.6 .6 0 0 1 2.14 12.91L7.94 6.01A.6 .6 0 0 1 8.86 6.79ZM2.6 12.7L8.4 12.7A.6 .6 0 0 1 8.4 13.9L2.6 13.9A.6 .6 0 0 1 2.6 12.7ZM10 2.1L13.6 2.1A.6 .6 0 0 1 13.6 3.3L10 3.3A.6 .6 0 0 1 10 2.1ZM14.06 3.09L10.46 7.39A.6 .6 0 0 1 9.54 6.61L13.14 2.31A.6 .6 0 0 1 14.06 3.09ZM10 6.4L13.6 6.4A.6 .6 0 0 1 13.6 7.6L10 7.6A.6 .6 0 0 1 10 6.4Z" fill="#202223"/>
</svg>`;
