/*
 * Picks files through an input element that is clicked without ever being put into the page. Both
 * pickers share one dialog and differ only in what it accepts and how many files it allows.
 */
import type { PhotoSource, PickerKind } from "./pickers";
import type { DeviceFile } from "./upload";

export const pickFiles = (kind: PickerKind): Promise<DeviceFile[]> =>
  openDialog(kind, {
    multiple: kind !== "camera",
    accept: kind === "file" ? "" : "image/*,video/*",
  });

export async function pickPhoto(source: PhotoSource): Promise<DeviceFile | undefined> {
  return (await openDialog(source, { accept: "image/*" }))[0];
}

/** The browser's file dialog. The addresses that it gives last as long as the page. */
function openDialog(
  kind: PickerKind,
  looks: Partial<Pick<HTMLInputElement, "multiple" | "accept">>,
): Promise<DeviceFile[]> {
  const input = Object.assign(document.createElement("input"), { type: "file", ...looks });
  // A hint that phone browsers follow by opening the rear camera; others show their usual file
  // dialog.
  if (kind === "camera") input.setAttribute("capture", "environment");
  return new Promise((resolve) => {
    // Without this the promise would stay pending after a cancel. The empty list gives pickPhoto
    // undefined.
    input.oncancel = () => resolve([]);
    input.onchange = () => resolve(Array.from(input.files ?? [], toFile));
    input.click();
  });
}

function toFile(file: File): DeviceFile {
  const { name, size, type } = file;
  return { uri: URL.createObjectURL(file), name, size, type: type || "application/octet-stream" };
}
