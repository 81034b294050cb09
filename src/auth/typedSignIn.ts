/** The address as the sign-in service knows it. */
export const normalisedEmail = (email: string) => email.trim().toLowerCase();

let password = "";

/**
 * The code screen sends the password once more. It waits here, and not in the route's parameters:
 * those are part of the navigation state, which warnings and tools print.
 */
export const heldPassword = {
  read: () => password,
  hold(text: string) {
    password = text;
  },
  forget() {
    password = "";
  },
};
