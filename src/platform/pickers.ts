import { getDocumentAsync } from "expo-document-picker";
import {
  type ImagePickerAsset,
  type ImagePickerOptions,
  launchCameraAsync,
  launchImageLibraryAsync,
  type MediaType,
  requestCameraPermissionsAsync,
  UIImagePickerPreferredAssetRepresentationMode,
  UIImagePickerPresentationStyle,
} from "expo-image-picker";
import { Platform } from "react-native";
import { showAlert } from "./alert";
import type { DeviceFile } from "./upload";

export type PickerKind = "photo" | "file" | "camera";
export type PhotoSource = Exclude<PickerKind, "file">;

const UNKNOWN_TYPE = "application/octet-stream";

const MEDIA: ImagePickerOptions = {
  mediaTypes: ["images", "videos"],
  presentationStyle: UIImagePickerPresentationStyle.FULL_SCREEN,
};

/** An iPhone would hand over its photos as HEIC, which most browsers and channels cannot show. */
const COMPATIBLE: ImagePickerOptions = {
  preferredAssetRepresentationMode: UIImagePickerPreferredAssetRepresentationMode.Compatible,
};

/** Copies in the app's caches of what the agent picks; none where the agent gives up. */
export async function pickFiles(kind: PickerKind): Promise<DeviceFile[]> {
  if (kind === "file") {
    const { assets } = await getDocumentAsync({ multiple: true, copyToCacheDirectory: true });
    return (assets ?? []).map(({ uri, name, size, mimeType }) => ({
      uri,
      name,
      size,
      type: mimeType || UNKNOWN_TYPE,
    }));
  }
  const { assets } = kind === "photo" ? await openLibrary() : await openCamera();
  return (assets ?? []).map(toFile);
}

/** One photo, and no video; none where the agent gives up. */
export async function pickPhoto(source: PhotoSource): Promise<DeviceFile | undefined> {
  const photos: ImagePickerOptions = { ...MEDIA, mediaTypes: ["images"] };
  if (source === "camera") await requestCameraPermissionsAsync();
  const { assets } = await (source === "camera"
    ? launchCameraAsync(photos)
    : launchImageLibraryAsync({ ...photos, ...COMPATIBLE }));
  return assets?.map(toFile)[0];
}

const openLibrary = () =>
  launchImageLibraryAsync({
    ...MEDIA,
    ...COMPATIBLE,
    allowsMultipleSelection: true,
    selectionLimit: 10,
  });

/** Fails without the permission. */
async function openCamera() {
  const mediaTypes = Platform.OS === "android" ? await askPhotoOrVideo() : MEDIA.mediaTypes;
  if (!mediaTypes) return { assets: null };
  await requestCameraPermissionsAsync();
  return launchCameraAsync({ ...MEDIA, mediaTypes });
}

/** Android's camera opens for one of the two: asked for both, it takes only photos. */
const askPhotoOrVideo = () =>
  new Promise<MediaType[] | undefined>((resolve) => {
    const giveUp = () => resolve(undefined);
    const buttons = [
      { text: "Cancel", onPress: giveUp },
      { text: "Video", onPress: () => resolve(["videos"]) },
      { text: "Photo", onPress: () => resolve(["images"]) },
    ];
    showAlert("Camera", "Take a photo or record a video?", buttons, {
      cancelable: true,
      onDismiss: giveUp,
    });
  });

function toFile({ uri, fileName, fileSize, mimeType }: ImagePickerAsset): DeviceFile {
  // What the camera has just taken has no name of its own.
  const name = fileName || uri.slice(uri.lastIndexOf("/") + 1);
  return { uri, name, size: fileSize, type: mimeType || UNKNOWN_TYPE };
}
