/** A text whose first letter is Hebrew or Arabic runs from the right, as in a browser. */
export const RTL_START = /^[^a-z\u00c0-\u058f\u0900-\u1fff\u3040-\ud7ff]*?[\u0590-\u08ff]/i;
