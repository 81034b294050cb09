/*
 * Shows one message as a full page. The stored mail is downloaded if the message refers to one,
 * otherwise the HTML or text that came with the route is used; usePage then builds the page in
 * steps, and PageView draws it. Until the page is ready, and for a long one until the screen has
 * slid in, a spinner stands in its place. If the page view ends, a notice replaces it.
 */
import type { StackScreenProps } from "@react-navigation/stack";
import { useEffect, useLayoutEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import { isLaidOut } from "@/foundation/html/lines";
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
import { workInSteps } from "@/foundation/workFor";
import { PageView } from "@/platform/PageView";
import { Message } from "@/services/models/message";
import { buildMailPage } from "./mailPage";

/** The page of a longer text takes so long to lay out that the sliding screen would stand still. */
const SHOWN_AT_ONCE = 20_000;

/** A mail as it was sent, or the whole of a message that is too long for its bubble. */
export function ShowHTMLModal({ route, navigation }: StackScreenProps<RootRoutes, "HTMLModal">) {
  const goBack = useGoBack();
  const { text, otherDetails } = route.params?.currentMessage ?? {};
  const key = otherDetails?.s3ReferenceURL;
  // Without a key there is nothing to fetch, and the empty string lets the choice below fall
  // through to what the route brought.
  const stored = useFirstLoad(async () => (key ? Message.fileDownload(key) : ""));
  const [hasEnded, setEnded] = useState(false);
  const [hasSlidIn, setSlidIn] = useState(false);
  useEffect(
    () =>
      navigation.addListener("transitionEnd", ({ data }) => {
        // The event also comes at the end of the way out, which must not count as having arrived.
        if (!data.closing) setSlidIn(true);
      }),
    [navigation],
  );
  // An empty download counts as none, so || is needed here. After a failed one the HTML from the
  // route is shown beneath the failure notice.
  const mail = stored.result || otherDetails?.htmlValue;
  // While the download runs the page is undefined, not empty, so no shorter text flashes up first.
  // Without any mail the message is plain text, which the second argument says.
  const html = usePage(stored.isLoading ? undefined : mail || text || "", !mail);
  // Measures the built page, not the message it was made from.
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

/** Nothing while it is being built. */
function usePage(message: string | undefined, isText: boolean): string | undefined {
  // The message is kept beside its page so that the two can be compared when drawing.
  const [page, setPage] = useState<{ message: string; html: string }>();
  // A short one is there with the screen's first drawing.
  useLayoutEffect(() => {
    if (message === undefined) return;
    // A mail without a layout of its own is built in the same way as plain text.
    const work = buildMailPage(message, isText || !isLaidOut(message));
    // What workInSteps returns becomes the effect's clean-up, run when the message changes or the
    // screen goes.
    return workInSteps(work, (html) => setPage({ message, html }));
  }, [message, isText]);
  // After a change of message the old page is still in the state; comparing them yields undefined
  // until the new one is built.
  return page?.message === message ? page?.html : undefined;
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
