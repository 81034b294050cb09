import { Config } from "@/foundation/config";
import { type DeviceFile, uploadFile } from "@/platform/upload";
import { HelpdeskGraphQL } from "./graphql";

interface UploadAnswer {
  data?: Record<string, string | null> | null;
  errors?: { message: string }[];
}

/** The text parts of an upload, which say what the file's part is. */
function uploadProps(name: string, file: object) {
  const query = `mutation ${name}($file: Upload) { ${name}(file: $file) }`;
  return {
    operations: JSON.stringify({ query, variables: { file } }),
    map: JSON.stringify({ 0: ["variables.file"] }),
  };
}

/** Stores files of the device; messages and properties keep the key of the stored file. */
export class File extends HelpdeskGraphQL {
  static getUploadUrl(): string {
    return Config.URL.WS_URL + this.url;
  }
  static getUploadProps(file: object = {}) {
    return uploadProps("fileUpload", file);
  }
  static getUploadPropsForPublic(file: object = {}) {
    return uploadProps("fileUploadPublic", file);
  }

  /**
   * The key is in the answer's `data`, under the mutation's name. Without a key the upload has failed:
   * no reply may go out without its attachment.
   */
  static async upload<Name extends string = "fileUpload">(
    file: DeviceFile,
    name: Name | "fileUpload" = "fileUpload",
    source?: AbortController,
  ): Promise<{ data: Record<Name, string> }> {
    const text = await uploadFile({
      url: this.getUploadUrl(),
      texts: uploadProps(name, file),
      part: "0",
      file,
      signal: source?.signal,
    });
    const { data, errors }: UploadAnswer = JSON.parse(text);
    const key = data?.[name];
    if (!key) throw new Error(errors?.[0]?.message ?? "The file was not stored");
    return { data: { [name]: key } as Record<Name, string> };
  }

  static createCancelTokenSource(): AbortController {
    return new AbortController();
  }
  static cancelFileUpload(source?: AbortController): void {
    source?.abort();
  }
}
