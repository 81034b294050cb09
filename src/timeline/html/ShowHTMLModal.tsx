import type { StackScreenProps } from "@react-navigation/stack";
import { useEffect, useLayoutEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import { isLaidOut } from "@/foundation/html/lines";
import { linkify } from "@/foundation/html/linkify";
import { formatHtmlSource } from "@/foundation/html/messageHtml";
import { useGoBack } from "@/foundation/navigation/navigationRef";
import type { RootRoutes } from "@/foundation/navigation/routes";
import { openAddress } from "@/foundation/openAddress";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { ListNotice } from "@/foundation/ui/lists/ListNotice";
import { useFirstLoad } from "@/foundation/ui/lists/useFirstLoad";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { Text } from "@/foundation/ui/Text";
import { LoadFailure } from "@/foundation/ui/widgets/parts";
import { workFor } from "@/foundation/workFor";
import { PageView } from "@/platform/PageView";
import { Message } from "@/services/models/message";
import { buildMailPage } from "./mailPage";

/** The page of a longer text takes so long to lay out that the sliding screen would stand still. */
const SHOWN_AT_ONCE = 20_000;
/** Between two steps of its work the phone draws, and hears "Back". */
const STEP_MS = 8;

/** A mail as it was sent, or the whole of a message that is too long for its bubble. */
export function ShowHTMLModal({ route, navigation }: StackScreenProps<RootRoutes, "HTMLModal">) {
  const goBack = useGoBack();
  const { text, otherDetails } = route.params?.currentMessage ?? {};
  const key = otherDetails?.s3ReferenceURL;
  const stored = useFirstLoad(async () => (key ? Message.fileDownload(key) : ""));
  const [hasEnded, setEnded] = useState(false);
  const [hasSlidIn, setSlidIn] = useState(false);
  useEffect(
    () =>
      navigation.addListener("transitionEnd", ({ data }) => {
        if (!data.closing) setSlidIn(true);
      }),
    [navigation],
  );
  const mail = stored.result || otherDetails?.htmlValue;
  const html = usePage(
    stored.isLoading ? undefined : mail && isLaidOut(mail) ? mail : linkedText(mail || text),
  );
  const isLong = (html ?? "").length > SHOWN_AT_ONCE;
  return (
    <SafeAreaView style={styles.screen}>
      <View style={styles.page}>
        {/* What follows is only the beginning. */}
        {stored.hasFailed && <LoadFailure />}
        {html === undefined || (isLong && !hasSlidIn) ? (
          <Spinner />
        ) : hasEnded ? (
          <ListNotice
            icon="alert-circle-outline"
            text="This email is too large to be shown here."
          />
        ) : (
          <PageView
            title="Full message"
            html={html}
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

const linkedText = (text: string | undefined) => formatHtmlSource(false, undefined, linkify(text));

/** Nothing while it is being built. */
function usePage(mail: string | undefined): string | undefined {
  const [page, setPage] = useState<{ mail: string; html: string }>();
  // A short one is there with the screen's first drawing.
  useLayoutEffect(() => {
    if (mail === undefined) return;
    const work = buildMailPage(mail);
    let next: ReturnType<typeof setTimeout>;
    function goOn() {
      const html = workFor(STEP_MS, work);
      if (html === undefined) next = setTimeout(goOn);
      else setPage({ mail: mail ?? "", html });
    }
    goOn();
    return () => clearTimeout(next);
  }, [mail]);
  return page?.mail === mail ? page?.html : undefined;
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
