const { readFileSync } = require("node:fs");
const { transformSync } = require("esbuild");

// Gradle and Xcode start this with the Node.js that they find, and the oldest that Expo takes reads no
// TypeScript.
require.extensions[".ts"] ??= (module, file) => {
  const source = readFileSync(file, "utf8");
  module._compile(transformSync(source, { loader: "ts", format: "cjs" }).code, file);
};

const { getDefaultConfig } = require("expo/metro-config");
const { withSentryFeedbackResolver, withSentryResolver } = require("@sentry/react-native/metro");
const { buildEditorPage } = require("./scripts/buildEditorPage.ts");
const { missingPhoneSettings } = require("./src/foundation/settings.ts");

buildEditorPage(__dirname);

// Crash reports alone: their library would bring its recorder of web pages and its feedback form along.
const config = withSentryFeedbackResolver(
  withSentryResolver(getDefaultConfig(__dirname), false),
  false,
);
const resolve = config.resolver.resolveRequest;

/** Modules inside libraries that have ours in their place in the browser. */
const browserTwins = {
  "./utils/measureLayout": {
    importedBy: "RecyclerView.js",
    file: "./src/platform/listMeasures.web.ts",
  },
  "./ModalFocusTrap": {
    importedBy: "Modal/index.js",
    file: "./src/platform/ModalFocusTrap.web.tsx",
  },
};

// A phone has no origin to fall back on, so a build without its settings stops here.
config.resolver.resolveRequest = (context, name, platform) => {
  const missing = missingPhoneSettings(context.dev);
  if (missing.length && ["android", "ios"].includes(platform)) {
    throw new Error(
      `This build lacks settings: ${missing.join(", ")}. See src/foundation/settings.ts.`,
    );
  }
  const twin = platform === "web" && browserTwins[name];
  if (twin && context.originModulePath.endsWith(twin.importedBy)) {
    return { type: "sourceFile", filePath: require.resolve(twin.file) };
  }
  // `npm run bench` measures the app against a bare page in its place.
  const bare = process.env.BARE_PAGE;
  const target = bare && name === "./src/app/App" ? `./bench/${bare}` : name;
  return (resolve ?? context.resolveRequest)(context, target, platform);
};

// A module runs when it is first used: the start pays for the first screen alone.
const options = config.transformer.getTransformOptions;
config.transformer.getTransformOptions = async (...args) => {
  const { transform, ...rest } = await options(...args);
  return { ...rest, transform: { ...transform, inlineRequires: true } };
};

module.exports = config;
