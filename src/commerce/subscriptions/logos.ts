/** A disc with two triangles at the left and a rounded wedge at the upper right cut out of it. */
export const rechargeLogoXml = `<svg width="120" height="120" viewBox="0 0 120 120" fill="none" xmlns="http://www.w3.org/2000/svg"><path fill="#3901F1" fill-rule="evenodd" d="M60 0a60 60 0 1 1 0 120A60 60 0 0 1 60 0ZM34 30v26l20-13ZM34 66v27l21-14ZM62 30c18 0 27 8 27 20 0 10-7 17-18 19L58 50Z"/></svg>`;

/** A small hook at the upper left over a large rounded shape. */
export const retextionLogoXml = `<svg width="400pt" height="400pt" viewBox="0 0 400 400" fill="none" xmlns="http://www.w3.org/2000/svg"><g fill="#F7418C"><path d="M40 150C40 82 88 36 156 36h38v52h-36c-38 0-62 24-62 62v20H40Z"/><path d="M226 36h22c68 0 112 46 112 112v104c0 68-46 112-112 112H152C84 364 40 320 40 254v-48h56c72 0 130-50 130-124Z"/></g></svg>`;
