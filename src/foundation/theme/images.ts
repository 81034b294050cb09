import box from "../../../assets/images/box.png";
import eye from "../../../assets/images/eye.png";
import mailInbox from "../../../assets/images/mail-inbox.png";
import menu from "../../../assets/images/menu.png";
import search from "../../../assets/images/search.png";
import fullLogo from "../../../assets/images/Velmarion_Logo_Horizontal_Color.png";
import logo from "../../../assets/images/velmarion-logo.png";

export const logos = { logo, fullLogo };

/** The icons of the tab bar, 18 by 18, dark; tint them for the chosen tab. */
export const tabIcons = { eye, mailInbox, search, menu };

/** Stands for a picture of a product or an order that is missing. */
export { box };
