/*
 * Signs an agent in by password, by a Google account or with remembered credentials. All three
 * dispatch the same login action, and none looks at its outcome: loading and error come back
 * through the store. An effect on that error then decides what follows, which is a toast, the
 * password reset or the code screen. For the code screen the typed password is put in
 * heldPassword, which is emptied when this screen goes away.
 */
import { useNavigation } from "@react-navigation/native";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { Keyboard, StyleSheet, type TextInputInstance, View } from "react-native";
import { GOOGLE_LOGIN_CONFIG } from "@/foundation/constants";
import { isEmailInputValid } from "@/foundation/inputChecks";
import { colors, spacing } from "@/foundation/theme/tokens";
import { renderErrorToast } from "@/foundation/toasts";
import { translate } from "@/foundation/translations";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { GenericButton } from "@/foundation/ui/buttons/GenericButton";
import { GoogleButton } from "@/foundation/ui/buttons/GoogleButton";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { ErrorText } from "@/foundation/ui/inputs/ErrorText";
import { TextField } from "@/foundation/ui/inputs/TextField";
import { TickBox } from "@/foundation/ui/inputs/TickBox";
import { Text } from "@/foundation/ui/Text";
import { chooseGoogleAccount, configureGoogleSignIn } from "@/platform/googleSignIn";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { login } from "@/store/session/signIn";
import { AuthHeading } from "./AuthHeading";
import { AuthScreen } from "./AuthScreen";
import { SavedCredentials } from "./SavedCredentials";
import { readSignInFailure } from "./signInFailure";
import { heldPassword, normalisedEmail } from "./typedSignIn";

/**
 * Runs once, as the module loads. Its result decides whether the Google button and the OR line are
 * drawn at all.
 */
const hasGoogle = configureGoogleSignIn(GOOGLE_LOGIN_CONFIG);

/** The sign-in service knows this app by this text, on every phone. */
const USER_AGENT =
  "Mozilla/5.0 (iPhone; CPU iPhone OS 13_2_3 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/13.0.3 Mobile/15E148 Safari/604.1";

export function Login() {
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  // The code screen reads this same slice, so loading is also true here while a code is being
  // checked.
  const { loading, error } = useAppSelector((state) => state.auth.login);
  const hasLostSession = useAppSelector((state) => state.auth.isSessionRefused);
  const [email, setEmail] = useState("");
  const [password, setPassword] = useState("");
  const [isEmailInvalid, setEmailInvalid] = useState(false);
  const [isPasswordInvalid, setPasswordInvalid] = useState(false);
  const [shouldRemember, setShouldRemember] = useState(false);
  const [isPasswordShown, setPasswordShown] = useState(false);
  // Lets the "next" key of the email field move on to the password. That field submits without
  // blurring, so the keyboard stays up between the two.
  const passwordField = useRef<TextInputInstance>(null);

  // Takes both values as arguments, which shadow the state: a remembered sign-in calls this before
  // the state it has just set can be read.
  const loginWithPassword = async (email: string, password: string) => {
    Keyboard.dismiss();
    const userEmail = normalisedEmail(email);
    await dispatch(
      login({ userEmail, password, rememberMe: true, userAgent: USER_AGENT, shouldRemember }),
    );
  };

  // Checks one field at a time. With a malformed email and an empty password only the email is
  // reported, and the password mark stays as it was until the email passes.
  const onPressLogin = () => {
    Keyboard.dismiss();
    const isValid = isEmailInputValid(email);
    setEmailInvalid(!isValid);
    if (!isValid) return;
    setPasswordInvalid(!password);
    // The keyboard's submit key comes here as well as the button, so a running sign-in has to be
    // ruled out here and not just on the button.
    if (password && !loading) loginWithPassword(email, password);
  };

  const onPressGoogleSignIn = async () => {
    if (loading) return;
    // Leaving the account chooser, or a phone without Google's services, is no failure to report.
    const account = await chooseGoogleAccount().catch(() => undefined);
    // Only the token is sent: the typed email, the password and the Remember Me box play no part
    // in this way in.
    if (account) dispatch(login({ fromGoogleSignIn: true, accessToken: account.accessToken }));
  };

  // Passes the email as typed, so the reset form can start with it. A sign-in that demands a new
  // password takes this same way.
  const onPressForgotPassword = () => navigation.navigate("ForgotPassword", { email });

  // Driven by the store: the code screen above this one signs in with the same action.
  const handleLoginError = useEffectEvent((error: unknown) => {
    // Exactly one of the three branches can apply; with any other value of next, nothing happens.
    const failure = readSignInFailure(error);
    if (failure.next === "changePassword") onPressForgotPassword();
    if (failure.next === "message") renderErrorToast({ description: failure.text });
    if (failure.next === "verifyCode") {
      const { phone, sessionId } = failure;
      // Normalised as for the first step, so both steps name the same user however the address was
      // typed.
      const username = normalisedEmail(email);
      // The code step needs the password again. It is held apart instead of travelling in the
      // route's parameters with the rest.
      heldPassword.hold(password);
      navigation.navigate("VerifyCode", { phone, sessionId, username, shouldRemember });
    }
  });
  // Only a change of error runs this, not typing. The effect event still sees the email, password
  // and box as they are at that moment, which the code screen depends on.
  useEffect(() => handleLoginError(error), [error]);
  // Hands forget over as the cleanup without calling it, so the password outlasts the code screen
  // on top and goes when this screen unmounts.
  useEffect(() => heldPassword.forget, []);

  return (
    <AuthScreen>
      <AuthHeading
        title="Sign in to Velmarion"
        text={hasLostSession ? "Your session has ended. Please sign in again." : undefined}
      />

      {hasGoogle && (
        <>
          <GoogleButton onPress={onPressGoogleSignIn} />
          <View style={styles.separator}>
            <View style={styles.line} />
            <Text color={colors.textMuted}>OR</Text>
            <View style={styles.line} />
          </View>
        </>
      )}

      <TextField
        label={translate("auth.email")}
        placeholder={translate("auth.emailplaceholder")}
        value={email}
        onChangeText={setEmail}
        isInvalid={isEmailInvalid}
        right={isEmailInvalid && <AlertIcon />}
        autoCapitalize="none"
        autoComplete="username"
        autoCorrect={false}
        keyboardType="email-address"
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => passwordField.current?.focus()}
        textContentType="username"
      />
      <TextField
        ref={passwordField}
        label={translate("auth.password")}
        placeholder={translate("auth.passwordplaceholder")}
        value={password}
        onChangeText={setPassword}
        isInvalid={isPasswordInvalid}
        right={
          <>
            <IconButton
              icon={isPasswordShown ? "eye-off-outline" : "eye-outline"}
              label={isPasswordShown ? "Hide password" : "Show password"}
              size={20}
              onPress={() => setPasswordShown(!isPasswordShown)}
            />
            {isPasswordInvalid && <AlertIcon />}
          </>
        }
        autoCapitalize="none"
        autoComplete="current-password"
        autoCorrect={false}
        onSubmitEditing={onPressLogin}
        secureTextEntry={!isPasswordShown}
        textContentType="password"
      />
      <ErrorText text={isEmailInvalid ? "Invalid Email entered." : undefined} />
      <ErrorText text={isPasswordInvalid ? "Password is required." : undefined} />

      <View style={styles.options}>
        <TickBox label="Remember Me" checked={shouldRemember} onChange={setShouldRemember} />
        <Tappable onPress={onPressForgotPassword} style={styles.forgot}>
          <Text color={colors.brand} weight={500}>
            {translate("auth.forgot")}
          </Text>
        </Tappable>
      </View>
      <GenericButton
        buttonText={translate("auth.login")}
        onPress={onPressLogin}
        isLoading={loading}
      />

      <SavedCredentials
        onChoose={(email, password) => {
          // Filling the fields is more than show: if the server asks for a code, the error handler
          // takes email and password from this state.
          setEmail(email);
          setPassword(password);
          // Skips the field checks and uses the chosen values directly, since the state above
          // changes only with the next render.
          loginWithPassword(email, password);
        }}
      />
    </AuthScreen>
  );
}

const AlertIcon = () => (
  <View style={styles.alert}>
    <AppIcon name="alert-circle" size={20} color={colors.danger} />
  </View>
);

/**
 * The options row wraps, so with large text the link moves below the box instead of being
 * squeezed.
 */
const styles = StyleSheet.create({
  separator: { flexDirection: "row", alignItems: "center", gap: spacing.md },
  line: { flex: 1, height: 1, backgroundColor: colors.divider },
  options: {
    flexDirection: "row",
    flexWrap: "wrap",
    alignItems: "center",
    columnGap: spacing.md,
    justifyContent: "space-between",
  },
  alert: { paddingRight: spacing.md },
  forgot: { minHeight: 44, justifyContent: "center" },
});
