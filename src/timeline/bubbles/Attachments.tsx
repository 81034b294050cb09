/*
 * Lists the files of a message in a wrapping row. An entry that is a string is the path of a
 * stored file and can be opened; any other entry is a picked file, of which just the name is
 * shown, with a spinner while the message is being sent. Stored images become square thumbnails,
 * and other stored files become boxes with an icon and a name.
 */
import { Image } from "expo-image";
import { StyleSheet, View } from "react-native";
import { attachmentURL, fileName, shortFileName } from "@/foundation/media";
import type { Attachment } from "@/foundation/records/message";
import { radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { Text } from "@/foundation/ui/Text";
import { mediaKindOf, openStoredFile } from "../media/shownMedia";
import type { Tone } from "./tones";

interface AttachmentsProps {
  attachments?: Attachment[];
  /**
   * Matters to picked files alone: a stored one shows no spinner.
   */
  isSending?: boolean;
  /** No text stands above them. */
  isAlone: boolean;
  tone: Tone;
  /**
   * Handed to each stored file, because a file takes touches itself and would otherwise swallow
   * the long press meant for the message.
   */
  onLongPress: () => void;
}

/** The files of a message. */
export function Attachments({
  attachments,
  isSending,
  isAlone,
  tone,
  onLongPress,
}: AttachmentsProps) {
  // A missing list and an empty one both draw nothing, so no padding or dividing line is left
  // under the text.
  if (!attachments?.length) return null;
  return (
    <View style={[styles.files, !isAlone && styles.underText, { borderColor: tone.line }]}>
      {attachments.map((file, place) =>
        typeof file === "string" ? (
          // biome-ignore lint/suspicious/noArrayIndexKey: a file may be attached twice
          <StoredFile key={place} path={file} tone={tone} onLongPress={onLongPress} />
        ) : (
          // biome-ignore lint/suspicious/noArrayIndexKey: picked files may have the same name
          <View key={place} style={[styles.box, { borderColor: tone.line }]}>
            {isSending && <Spinner color={tone.text} />}
            <Text size={13} color={tone.muted}>
              {shortFileName(file.name)}
            </Text>
          </View>
        ),
      )}
    </View>
  );
}

interface StoredFileProps {
  path: string;
  tone: Tone;
  onLongPress: () => void;
}

function StoredFile({ path, tone, onLongPress }: StoredFileProps) {
  const url = attachmentURL(path);
  // Three outcomes: "image" gives a thumbnail, another known kind gives the clip icon, and no kind
  // at all gives the document icon.
  const kind = mediaKindOf(path);
  return (
    <Tappable
      accessibilityLabel={path.split("/").at(-1)}
      onPress={() => openStoredFile(path)}
      onLongPress={onLongPress}
      style={[kind === "image" ? styles.thumbnail : styles.box, { borderColor: tone.line }]}
    >
      {kind === "image" ? (
        <>
          {/* It shows until the picture covers it, and stays when that cannot be loaded. */}
          <AppIcon name="image-outline" color={tone.muted} />
          <Image source={url} recyclingKey={url} contentFit="cover" style={styles.picture} />
        </>
      ) : (
        <>
          <AppIcon name={kind ? "attach" : "document-text-outline"} size={18} color={tone.text} />
          <Text size={13} color={tone.text}>
            {fileName(path)}
          </Text>
        </>
      )}
    </Tappable>
  );
}

/**
 * Side of the square thumbnail. The picture is cropped to fill it, as its fit is "cover".
 */
const THUMBNAIL = 72;

/**
 * The line above the files belongs to underText, so it is drawn just when text stands over them.
 * Its colour comes from the tone, at the place of use.
 */
const styles = StyleSheet.create({
  files: {
    flexDirection: "row",
    flexWrap: "wrap",
    alignItems: "center",
    gap: spacing.sm,
    paddingVertical: spacing.xs,
  },
  underText: {
    marginTop: spacing.sm,
    paddingTop: spacing.sm,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  box: {
    flexDirection: "row",
    alignItems: "center",
    gap: 6,
    minHeight: touchTarget,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: radii.md,
  },
  thumbnail: {
    width: THUMBNAIL,
    height: THUMBNAIL,
    alignItems: "center",
    justifyContent: "center",
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: radii.md,
    overflow: "hidden",
  },
  picture: StyleSheet.absoluteFill,
});
