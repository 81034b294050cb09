/** Stock colour: "#3378F7". */
export const replyIconXml = `<svg width="21" height="19" viewBox="0 0 21 19" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M8.5 1.75 2 8l6.5 6.25v-3.5c5 0 8.25 1.5 10.5 5.25-.5-5.5-3.5-10.25-10.5-10.75v-3.5Z" stroke="#3378F7" stroke-width="1.5" stroke-linecap="round" stroke-linejoin="round"/>
</svg>`;
