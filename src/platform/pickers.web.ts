import type { PickerKind } from "./pickers";
import type { DeviceFile } from "./upload";

/** The browser's file dialog. The addresses that it gives last as long as the page. */
export function pickFiles(kind: PickerKind): Promise<DeviceFile[]> {
  const input = Object.assign(document.createElement("input"), {
    type: "file",
    multiple: kind !== "camera",
    accept: kind === "file" ? "" : "image/*,video/*",
  });
  if (kind === "camera") input.setAttribute("capture", "environment");
  return new Promise((resolve) => {
    input.oncancel = () => resolve([]);
    input.onchange = () => resolve(Array.from(input.files ?? [], toFile));
    input.click();
  });
}

function toFile(file: File): DeviceFile {
  const { name, size, type } = file;
  return { uri: URL.createObjectURL(file), name, size, type: type || "application/octet-stream" };
}
