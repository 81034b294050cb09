import { useEffect, useState } from "react";
import { StyleSheet } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { afterOverlays } from "@/foundation/ui/overlays/overlays";
import { SheetTitle } from "@/foundation/ui/overlays/SheetTitle";
import { Text } from "@/foundation/ui/Text";
import { readPassword } from "@/platform/credentials";
import { useAppSelector } from "@/store/hooks";

interface Credential {
  email: string;
  password: string;
}

/** Offers the sign-ins that this phone remembers, once, as the sign-in screen opens. */
export function SavedCredentials({
  onChoose,
}: {
  onChoose: (email: string, password: string) => void;
}) {
  const saved = useAppSelector((state) => state.auth.savedCredentials);
  const [credentials, setCredentials] = useState<Credential[]>([]);
  const [isOpen, setOpen] = useState(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: only as the screen opens
  useEffect(() => {
    if (!saved.length) return;
    Promise.all(saved.map(({ email }) => readCredential(email))).then((found) => {
      setCredentials(found.filter((credential) => credential !== undefined));
      setOpen(true);
    });
  }, []);

  const close = () => setOpen(false);
  return (
    <BottomSheet isOpen={isOpen} onClose={close} label="Saved Credentials">
      <SheetTitle text="Saved Credentials" />
      {credentials.map(({ email, password }) => (
        <Tappable
          key={email}
          style={styles.entry}
          onPress={() => {
            close();
            // The next screen may ask for a code, whose field this sheet would rob of the focus.
            afterOverlays(() => onChoose(email, password));
          }}
        >
          <Text size="md">{email}</Text>
        </Tappable>
      ))}
      <Tappable style={styles.entry} onPress={close}>
        <Text size="md" color={colors.brand} weight={500}>
          Use Another Account
        </Text>
      </Tappable>
    </BottomSheet>
  );
}

/** An address whose password cannot be read is not offered. */
async function readCredential(email: string): Promise<Credential | undefined> {
  const password = await readPassword(email).catch(() => null);
  return password ? { email, password } : undefined;
}

const styles = StyleSheet.create({
  entry: { minHeight: 52, justifyContent: "center", paddingHorizontal: spacing.lg },
});
