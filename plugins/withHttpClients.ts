import { copyFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { type ConfigPlugin, withAppDelegate, withMainApplication } from "expo/config-plugins";

/** Stands beside this file, and goes beside the application's own. */
const FACTORY = "HttpClientFactory";
const ANDROID = `com.facebook.react.modules.network.OkHttpClientProvider.setOkHttpClientFactory(${FACTORY})`;

// The sessions of fetch and of uploads both take the shared cache.
const IOS = "URLCache.shared = URLCache(memoryCapacity: 0, diskCapacity: 0, directory: nil)";

function insertBefore(line: string, code: string, source: string): string {
  if (source.includes(code)) return source;
  if (!source.includes(line)) throw new Error(`The native template has lost "${line}"`);
  return source.replace(line, `${code}\n    ${line}`);
}

/**
 * Sets up the phones' HTTP clients before React Native loads. Left alone, Android's repeats a request
 * whose connection broke before the answer, which sends a message twice; and both keep answers on
 * the disk in the clear, iOS with the session's headers. Pictures have a cache of their own.
 */
const withHttpClients: ConfigPlugin = (config) => {
  const forAndroid = withMainApplication(config, (mod) => {
    const file = mod.modResults;
    file.contents = insertBefore("loadReactNative(this)", ANDROID, file.contents);
    copyFileSync(
      join(mod.modRequest.projectRoot, `plugins/${FACTORY}.kt`),
      join(dirname(file.path), `${FACTORY}.kt`),
    );
    return mod;
  });
  return withAppDelegate(forAndroid, (mod) => {
    const file = mod.modResults;
    file.contents = insertBefore("let delegate = ReactNativeDelegate()", IOS, file.contents);
    return mod;
  });
};

export default withHttpClients;
