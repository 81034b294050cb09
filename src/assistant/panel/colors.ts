/** Of the assistant's panel alone. */
export const LINE = "#EAECF0";
export const CHIP = "#F2F4F7";
/** Behind the cards of a section. */
export const GROUND = "#FCFCFD";
/** What the panel says about a reply. */
export const REMARK = "#667085";
