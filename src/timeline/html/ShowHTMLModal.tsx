import type { StackScreenProps } from "@react-navigation/stack";
import { useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import { linkify } from "@/foundation/html/linkify";
import { formatHtmlSource } from "@/foundation/html/messageHtml";
import { useGoBack } from "@/foundation/navigation/navigationRef";
import type { RootRoutes } from "@/foundation/navigation/routes";
import { openAddress } from "@/foundation/openAddress";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { ListNotice } from "@/foundation/ui/lists/ListNotice";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { Text } from "@/foundation/ui/Text";
import { PageView } from "@/platform/PageView";
import { Message } from "@/services/models/message";
import { mailPage } from "./mailPage";

/** The page of a longer text takes so long to build that the sliding screen would stand still. */
const BUILT_AT_ONCE = 20_000;

/** A mail as it was sent, or the whole of a message that is too long for its bubble. */
export function ShowHTMLModal({ route, navigation }: StackScreenProps<RootRoutes, "HTMLModal">) {
  const goBack = useGoBack();
  const { text, otherDetails } = route.params?.currentMessage ?? {};
  const file = useStoredFile(otherDetails?.s3ReferenceURL);
  const [hasEnded, setEnded] = useState(false);
  const [hasSlidIn, setSlidIn] = useState(false);
  useEffect(
    () =>
      navigation.addListener("transitionEnd", ({ data }) => {
        if (!data.closing) setSlidIn(true);
      }),
    [navigation],
  );
  const mail = file || otherDetails?.htmlValue;
  const isLong = (mail || text || "").length > BUILT_AT_ONCE;
  return (
    <SafeAreaView style={styles.screen}>
      <View style={styles.page}>
        {file === undefined || (isLong && !hasSlidIn) ? (
          <Spinner />
        ) : hasEnded ? (
          <ListNotice
            icon="alert-circle-outline"
            text="This email is too large to be shown here."
          />
        ) : (
          <PageView
            title="Full message"
            html={mailPage(mail || formatHtmlSource(false, undefined, linkify(text)))}
            onLinkPress={openAddress}
            onEnded={() => setEnded(true)}
          />
        )}
      </View>
      <View style={styles.buttons}>
        <Tappable onPress={goBack} style={styles.back}>
          <AppIcon name="chevron-back" size={22} color={colors.brand} />
          <Text size={16} weight={500} color={colors.brand}>
            Back
          </Text>
        </Tappable>
      </View>
    </SafeAreaView>
  );
}

/** Nothing while it is on its way; the empty text when there is none or it cannot be had. */
function useStoredFile(key: string | undefined): string | undefined {
  const [loaded, setLoaded] = useState<{ key: string; text: string }>();
  useEffect(() => {
    if (!key) return;
    Message.fileDownload(key)
      .catch(() => "")
      .then((text) => setLoaded({ key, text: text ?? "" }));
  }, [key]);
  if (!key) return "";
  return loaded?.key === key ? loaded.text : undefined;
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.background },
  page: { flex: 1, justifyContent: "center", marginHorizontal: 10, marginTop: 10 },
  buttons: {
    flexDirection: "row",
    padding: spacing.xs,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: colors.border,
  },
  back: {
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.xxs,
    minHeight: touchTarget,
    paddingLeft: spacing.sm,
    paddingRight: spacing.xl,
  },
});
