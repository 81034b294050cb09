export interface Face {
  name: string;
  color: string;
  /** A path on a square of 40, for all but the eyes. */
  features: string;
}

/** For the ratings 1 to 5. */
export const FACES: Face[] = [
  {
    name: "terrible",
    color: "#FF8A70",
    features: "M13 29q7-9 14 0M10.5 11.5l6 2.5M29.5 11.5l-6 2.5",
  },
  { name: "bad", color: "#FFB366", features: "M14 27.5q6-4.5 12 0" },
  { name: "ok", color: "#FFD75E", features: "M14 26h12" },
  { name: "great", color: "#B5DF6B", features: "M13 24.5q7 7 14 0" },
  { name: "amazing", color: "#6FD694", features: "M12 23.5h16a8 8 0 0 1-16 0z" },
];

/** The face of a rating, if it has one, and the rating in words. */
export function ratingOf(text = ""): { chosen?: Face; words: string } {
  const rating = Number.parseInt(text, 10);
  const chosen = FACES[rating - 1];
  const words = chosen ? `Rated ${chosen.name}, ${rating} of ${FACES.length}` : "Not rated";
  return { chosen, words };
}

/** In its colour where it is the chosen one, else grey. */
export function faceXml({ color, features }: Face, isChosen: boolean): string {
  const [skin, ink] = isChosen ? [color, "#33302B"] : ["#E9EAED", "#9A9FA5"];
  return `<svg viewBox="0 0 40 40" xmlns="http://www.w3.org/2000/svg">
<circle cx="20" cy="20" r="19" fill="${skin}"/>
<circle cx="14" cy="17" r="2" fill="${ink}"/>
<circle cx="26" cy="17" r="2" fill="${ink}"/>
<path d="${features}" fill="none" stroke="${ink}" stroke-width="2" stroke-linecap="round" stroke-linejoin="round"/>
</svg>`;
}
