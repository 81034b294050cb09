const english = {
  auth: {
    email: "Email",
    emailplaceholder: "Enter Email",
    password: "Password",
    passwordplaceholder: "Enter Password",
    forgot: "Forgot password?",
    login: "Login",
  },
};

type Texts = typeof english;
type TextKey = { [Area in keyof Texts]: `${Area}.${keyof Texts[Area] & string}` }[keyof Texts];

/** The app speaks one language; texts that may be translated are looked up by key. */
export function translate(key: TextKey): string {
  const [area, name] = key.split(".") as [keyof Texts, keyof Texts["auth"]];
  return english[area][name];
}
