/*
 * Shows a modal dialog with one browser input and answers through `onChange` in the same form as
 * on the phone. The date becomes text when the dialog is first drawn, edits change that text
 * alone, and OK turns it back into a date. Cancel and Escape report a dismissal instead. Closing
 * is left to the parent, which has to stop drawing it.
 */
import { useState } from "react";
import type { DateTimePickerProps } from "./dateTimePicker";

const inputTypes = { date: "date", time: "time", datetime: "datetime-local" } as const;

const pad = (part: number) => String(part).padStart(2, "0");

/** The date in the form of the browser's inputs, in local time. */
function toInputValue(date: Date, mode: DateTimePickerProps["mode"]): string {
  // Months count from 0: March is 2 and becomes "03".
  const day = `${date.getFullYear()}-${pad(date.getMonth() + 1)}-${pad(date.getDate())}`;
  const time = `${pad(date.getHours())}:${pad(date.getMinutes())}`;
  return { date: day, time, datetime: `${day}T${time}` }[mode];
}

/** What the input leaves out comes from the date that it started from. */
function fromInputValue(text: string, mode: DateTimePickerProps["mode"], start: Date): Date {
  const whole = toInputValue(start, "datetime");
  const [day, time] = whole.split("T");
  // Text with a time but no zone is read as local time, while a bare date would be read as UTC.
  // With a start of 7 March 2024, 14:30, the time "09:05" gives "2024-03-07T09:05". The seconds of
  // the start are dropped.
  return new Date({ date: `${text}T${time}`, time: `${day}T${text}`, datetime: text }[mode]);
}

/** A dialog, like Android's. */
export function DateTimePicker({ value, mode, testID, onChange }: DateTimePickerProps) {
  const [text, setText] = useState(toInputValue(value, mode));
  const dismiss = () => onChange({ type: "dismissed" });
  return (
    <dialog
      ref={(dialog) => dialog?.showModal()}
      data-testid={testID}
      aria-label="Choose a date or time"
      onCancel={(event) => {
        // The browser would otherwise close the dialog on Escape by itself, though it is still
        // drawn here.
        event.preventDefault();
        dismiss();
      }}
      style={dialogStyle}
    >
      <input
        type={inputTypes[mode]}
        aria-label={mode === "time" ? "Time" : "Date"}
        value={text}
        onChange={(event) => setText(event.target.value)}
        style={inputStyle}
      />
      <div style={{ display: "flex", justifyContent: "flex-end", gap: 8 }}>
        <input type="button" value="Cancel" onClick={dismiss} style={buttonStyle} />
        <input
          type="button"
          value="OK"
          disabled={!text}
          onClick={() => onChange({ type: "set" }, fromInputValue(text, mode, value))}
          style={{ ...buttonStyle, color: "#004e96" }}
        />
      </div>
    </dialog>
  );
}

const font = { fontFamily: "Inter-Medium, sans-serif", fontSize: 16 };
const dialogStyle = {
  position: "fixed",
  inset: 0,
  margin: "auto",
  width: 280,
  padding: 16,
  border: "none",
  borderRadius: 8,
  boxSizing: "border-box",
  boxShadow: "0 8px 24px rgba(16, 24, 40, 0.18)",
} as const;
const inputStyle = {
  ...font,
  width: "100%",
  height: 44,
  marginBottom: 12,
  boxSizing: "border-box",
} as const;
const buttonStyle = {
  ...font,
  minWidth: 64,
  height: 44,
  border: "none",
  background: "none",
  cursor: "pointer",
} as const;
