import { parseJson } from "@/foundation/json";
import { type CommandName, commands, type EditorBridgeCommand } from "../protocol";
import { keepCaret } from "./caret";
import {
  endComposition,
  forgetLookOfDeleted,
  formatAfterWords,
  joinLinesByBackspace,
  reportWhileComposing,
  takeLines,
} from "./composition";
import { page } from "./engine";
import { handlers } from "./handlers";
import { reportHtml, startReports } from "./reports";
import { send } from "./send";
import { unlinkWhatIsTypedOver } from "./typedOver";

/** These leave a word that is being composed alone: the app asks two after every letter, and a format may wait. */
const LEAVE_WORD: CommandName[] = ["getBounds", "getText", "format"];

function carryOut(given: EditorBridgeCommand) {
  const { command: name, key } = given;
  const { fields, reply } = commands[name];
  const handler = handlers[name] as (...values: unknown[]) => unknown;
  if (!LEAVE_WORD.includes(name)) endComposition();
  try {
    const data = handler(...fields.map((field) => given[field]));
    if (!reply) return;
    // The app takes an answer for newer than all that it has heard.
    reportHtml();
    send({ type: reply, key, data });
  } catch (error) {
    if (name !== "setContents") throw error;
    const { message, stack } = error as Error;
    send({ type: "set-contents-error", key, data: { message, stack } });
    send({ type: "set-contents", key, data: {} });
  }
}

function receive(event: Event) {
  const { source, data } = event as MessageEvent;
  // A web view's messages have no source; those to a frame come from the window around it.
  if (source && source !== window.parent) return;
  const given = parseJson(data) as EditorBridgeCommand | null | undefined;
  if (given && Object.keys(commands).includes(given.command)) carryOut(given);
}

const { root } = page.quill;
root.setAttribute("role", "textbox");
root.setAttribute("aria-multiline", "true");
root.setAttribute("aria-label", document.title);

// Android delivers to the document, iOS to the window.
document.addEventListener("message", receive);
window.addEventListener("message", receive);
reportWhileComposing();
formatAfterWords();
joinLinesByBackspace();
forgetLookOfDeleted();
keepCaret();
takeLines();
unlinkWhatIsTypedOver();
startReports();
if (page.wasTapped) page.quill.focus();
