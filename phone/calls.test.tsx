/** The recordings of calls, with the phones' player and slider. */
import { afterEach, expect, jest, test } from "@jest/globals";
import { act, fireEvent, render, screen, within } from "@testing-library/react-native";
import { AppState, View } from "react-native";
import { stopRecordings } from "@/timeline/bubbles/calls/playback";
import { RecordingPlayer } from "@/timeline/bubbles/calls/RecordingPlayer";
import { tones } from "@/timeline/bubbles/tones";
import { closeMedia, showMedia } from "@/timeline/media/shownMedia";

/**
 * The mock of expo-video keeps the players it makes in this list, the newest last. The tests read
 * their state from it and speak through them.
 */
const { soundPlayers } = jest.requireMock<typeof import("./video")>("expo-video");

/**
 * Two recordings are drawn at once, each in a view of its own, because their buttons and sliders
 * have the same names. The call's duration of 75 differs from the 80 in LOADED, so the end of the
 * slider tells which of the two is in use.
 */
const drawCalls = () =>
  render(
    <View>
      {["first", "second"].map((id) => (
        <View key={id} testID={id}>
          <RecordingPlayer
            recording={{ id, url: `https://files.test/${id}.mp3` }}
            duration={75}
            tone={tones.agent}
            onLongPress={() => {}}
          />
        </View>
      ))}
    </View>,
  );
const call = (id: string) => within(screen.getByTestId(id));
const button = (id: string, name: string) => call(id).getByRole("button", { name });
const slider = (id: string) => call(id).getByLabelText("Aircall Voice Note");
/**
 * The name is completed to that of the slider's native event: "ValueChange" is fired as
 * "RNCSliderValueChange".
 */
const slide = (id: string, event: string, value: number) =>
  fireEvent(slider(id), `RNCSlider${event}`, { nativeEvent: { value } });
/**
 * The report comes from the newest player, whichever recording that belongs to. Without a player
 * nothing happens.
 */
const report = (event: object, name?: string) =>
  act(() => soundPlayers.at(-1)?.report(event, name));
const LOADED = { status: "readyToPlay", duration: 80 };

afterEach(async () => {
  // What is playing is kept outside the components, so a recording would go on into the next test
  // if it were not stopped here.
  await act(stopRecordings);
  // The list is emptied in place, because the mock holds the same array and a new one would not be
  // filled.
  soundPlayers.length = 0;
});

test("one recording plays at a time, and each goes on where it was left", async () => {
  await drawCalls();
  // Drawing a recording makes no player; the first press on Play does.
  expect(soundPlayers).toEqual([]);
  await fireEvent.press(button("first", "Play"));
  await report(LOADED);
  await report({ currentTime: 12 }, "timeUpdate");
  expect(slider("first").props).toMatchObject({ value: 12, maximumValue: 80 });

  await fireEvent.press(button("second", "Play"));
  await fireEvent.press(button("first", "Play"));
  // The new player of the first recording starts at 0 and says so before its file is loaded. The
  // slider must keep 12 meanwhile, or the place where it was left would be lost. After LOADED the
  // player itself is moved to 12, as the last entry below shows.
  await report({ currentTime: 0 }, "timeUpdate");
  expect(slider("first").props.value).toBe(12);
  await report(LOADED);
  // Three presses have made three players: first, second, and first again. Each change of
  // recording pauses and releases the player before it.
  expect(soundPlayers).toMatchObject([
    { playing: false, isReleased: true },
    { playing: false, isReleased: true, source: "https://files.test/second.mp3" },
    { playing: true, loop: true, currentTime: 12, source: "https://files.test/first.mp3" },
  ]);
  expect(button("second", "Play")).toBeTruthy();
});

test("the slider pauses at the touch and plays at the release", async () => {
  await drawCalls();
  await fireEvent.press(button("first", "Play"));
  await report(LOADED);
  await slide("first", "SlidingStart", 0);
  await slide("first", "ValueChange", 30);
  // The player still reports a time of 1 while the finger is at 30. The slider must not follow it,
  // or the thumb would jump back under the finger.
  await report({ currentTime: 1 }, "timeUpdate");
  expect(slider("first").props.value).toBe(30);
  // While the finger slides, the player stays paused at 1 and is not moved to 30. Only the release
  // at 40 moves it and plays on.
  expect(soundPlayers).toMatchObject([{ playing: false, currentTime: 1 }]);
  await slide("first", "SlidingComplete", 40);
  expect(soundPlayers).toMatchObject([{ playing: true, currentTime: 40 }]);
});

test("a screen reader's step on the slider is followed by the player", async () => {
  await drawCalls();
  await fireEvent.press(button("first", "Play"));
  await report(LOADED);
  // No SlidingStart comes before this change, which tells it from a finger's. So the player is
  // moved to 30 at once and keeps playing.
  await slide("first", "ValueChange", 30);
  expect(soundPlayers).toMatchObject([{ playing: true, currentTime: 30 }]);
});

test("where Android does not know the length of the file, the call's serves", async () => {
  await drawCalls();
  await fireEvent.press(button("first", "Play"));
  // The duration is the lowest signed 64-bit number divided by 1000, about -9.2e15. It cannot be
  // the end of a slider, so the maximum stays at the call's 75.
  await report({ ...LOADED, duration: -(2 ** 63) / 1000 });
  await report({ currentTime: 12 }, "timeUpdate");
  expect(slider("first").props).toMatchObject({ value: 12, maximumValue: 75 });
});

test("a recording is paused when the agent leaves the app, also one that still loads", async () => {
  const listen = jest.spyOn(AppState, "addEventListener");
  await drawCalls();
  await fireEvent.press(button("first", "Play"));
  // The spy holds the listener that was registered last, and the test calls it as the system
  // would. LOADED has not been reported, so this is a recording that still loads.
  await act(() => listen.mock.lastCall?.[1]("background"));
  expect(soundPlayers).toMatchObject([{ playing: false }]);
  expect(button("first", "Play")).toBeTruthy();
});

test("the system and a video pause a recording; waiting for the file does not", async () => {
  await drawCalls();
  await fireEvent.press(button("first", "Play"));
  // Before the file is loaded, isPlaying: false only means that the player waits, so the button
  // stays at Pause. The same event after LOADED counts as a pause by the system.
  await report({ isPlaying: false }, "playingChange");
  expect(button("first", "Pause")).toBeTruthy();
  await report(LOADED);
  await report({ isPlaying: false }, "playingChange");

  // This press also proves the pause before it: a button named Play is found only when the
  // recording has stopped.
  await fireEvent.press(button("first", "Play"));
  await act(() => showMedia({ url: "https://files.test/a.mp4", kind: "video" }));
  expect(soundPlayers).toMatchObject([{ playing: false }]);
  // The shown media is kept outside the components too, so the video is closed for the tests that
  // follow.
  closeMedia();
});

test("a recording that cannot be played says so, and is loaded anew at the next press", async () => {
  jest.spyOn(console, "warn").mockImplementation(() => {});
  await drawCalls();
  await fireEvent.press(button("first", "Play"));
  await report({ status: "error", error: { message: "No network" } });
  expect(call("first").getByText("This recording cannot be played.")).toBeTruthy();
  await fireEvent.press(button("first", "Play"));
  expect(screen.queryByText("This recording cannot be played.")).toBeNull();
  // A failed player is not used again. The second press releases it and makes another.
  expect(soundPlayers).toMatchObject([{ isReleased: true }, { playing: true }]);
});
