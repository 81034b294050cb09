/*
 * Lists the files of an attribute, opens them, and lets an agent who may edit add or remove some.
 * The whole list is stored as one JSON string, so each change reads the latest list, alters it and
 * writes all of it back. That work is handed to saveLater as a function, which yields the new
 * value when it has finished. While a save is running, a spinner takes the place of the upload
 * button and removal is disabled.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { type FileEntry, readFileList } from "@/foundation/attributes/attributeValue";
import { imageAttachmentURL } from "@/foundation/media";
import { openAddress } from "@/foundation/openAddress";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { GenericModal } from "@/foundation/ui/overlays/GenericModal";
import { Text } from "@/foundation/ui/Text";
import { showAlert } from "@/platform/alert";
import { askFirst } from "@/platform/askFirst";
import type { DeviceFile } from "@/platform/upload";
import { File } from "@/services/models/file";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { DocumentPickerPopover } from "./DocumentPickerPopover";
import { loadValue, storedValue } from "./saveAttribute";
import type { AttributeEdit } from "./useNewValue";

async function open({ url }: FileEntry) {
  // An entry without a url is passed on as it is, rather than made into an address. A falsy result
  // leads to the alert.
  if (await openAddress(url && imageAttachmentURL(url))) return;
  showAlert("File could not be downloaded.", "Please try again later.");
}

/**
 * Turns a file on the device into the entry that the list stores: its own name, and the url that
 * the upload returned.
 */
async function upload(file: DeviceFile): Promise<FileEntry> {
  const { data } = await File.upload(file, "fileUpload");
  return { name: file.name, url: data.fileUpload };
}

/** The files of an attribute. Each upload and each removal is saved at once. */
export function FileInput({
  modalVisible,
  closeModal,
  selectedProperty,
  owner,
  saveLater,
  loading,
}: AttributeEdit) {
  const { propertyName, displayName, isAgentEditable, fileList = [] } = selectedProperty;
  const dispatch = useAppDispatch();
  const [isPickerOpen, setIsPickerOpen] = useState(false);
  // On iOS the dialog would lie over the system's pickers.
  const [isPicking, setIsPicking] = useState(false);

  // An upload may go on after the editor was closed, and end after the next opening.
  const stored = useAppSelector((state) => storedValue(state, owner, propertyName));
  // Undefined means the store has no value, so the files that came with the attribute are shown.
  // Any other value counts, even one that reads as an empty list; otherwise removed files would
  // come back.
  const filesIn = (value: unknown) => (value === undefined ? fileList : readFileList(value));
  // Loads the value at the time of the change instead of using the rendered one, which may have
  // aged while files were uploading.
  const latestFiles = async () => readFileList(await dispatch(loadValue(owner, propertyName)));

  const uploadFiles = (picked: DeviceFile[]) =>
    saveLater(async () => {
      // The uploads run side by side. If one fails, the whole step rejects before the list is
      // built, so none of the picked files is added.
      const added = await Promise.all(picked.map(upload));
      // The list is read after the uploads, not before. If it held a at the start and c was added
      // meanwhile, uploading b gives a, c, b; an earlier read would lose c.
      return JSON.stringify([...(await latestFiles()), ...added]);
    });
  // Matches by url, since two files may have the same name. If the file is already gone from the
  // latest list, the others are written back unchanged.
  const remove = ({ url }: FileEntry) =>
    saveLater(async () => JSON.stringify((await latestFiles()).filter((file) => file.url !== url)));
  const confirmRemoval = (file: FileEntry) =>
    askFirst("Are you sure you want to remove this file?", () => remove(file));

  // Picking only hides the dialog and leaves modalVisible alone, so it comes back when the picker
  // has gone, unless the host closed it meanwhile.
  return (
    <GenericModal
      isOpen={modalVisible && !isPicking}
      onClose={closeModal}
      header={displayName}
      hideFooter
    >
      {filesIn(stored).map((file) => (
        <View key={file.url} style={styles.file}>
          <Tappable accessibilityRole="link" onPress={() => open(file)} style={styles.name}>
            <Text size="xs" color={colors.accent}>
              {file.name || file.url}
            </Text>
          </Tappable>
          {isAgentEditable && (
            <IconButton
              icon="trash-outline"
              label={`Remove ${file.name}`}
              size={20}
              color="grey"
              disabled={loading}
              onPress={() => confirmRemoval(file)}
            />
          )}
        </View>
      ))}
      {loading && (
        <Spinner size="small" accessibilityLabel="Please wait.." style={styles.loading} />
      )}
      {!loading && isAgentEditable && (
        <DocumentPickerPopover
          attachmentPickerVisible={isPickerOpen}
          setAttachmentPickerVisible={setIsPickerOpen}
          uploadFiles={uploadFiles}
          onPicking={setIsPicking}
        />
      )}
    </GenericModal>
  );
}

const styles = StyleSheet.create({
  file: { flexDirection: "row", alignItems: "center" },
  name: { flex: 1, minHeight: touchTarget, justifyContent: "center" },
  loading: { height: touchTarget, marginTop: spacing.sm },
});
