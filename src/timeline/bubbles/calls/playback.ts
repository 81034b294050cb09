import { AppState } from "react-native";
import { createObservable } from "@/foundation/observable";
import type { ChatItem } from "@/foundation/records/message";
import { loadSound } from "@/platform/sound";
import type { Sound } from "@/platform/soundTypes";
import { shownMedia } from "../../media/shownMedia";

export interface Recording {
  /** The message's. */
  id: ChatItem["_id"];
  url: string;
}

interface Playback {
  isPlaying: boolean;
  /** In seconds. */
  position: number;
  /** Of the file, once the player has told it. */
  length?: number;
  hasFailed?: boolean;
}

type Playbacks = Partial<Record<Recording["id"], Playback>>;

// Not in a bubble: the list hands that to another call while this one still plays.
export const playbacks = createObservable<Playbacks>({});

const UNTOUCHED: Playback = { isPlaying: false, position: 0 };

export const playbackOf = (id: Recording["id"], all = playbacks.get()): Playback =>
  all[id] ?? UNTOUCHED;

function change(id: Recording["id"], changes: Partial<Playback>): void {
  playbacks.set({ ...playbacks.get(), [id]: { ...playbackOf(id), ...changes } });
}

/** The one recording that has a player. The others keep their places. */
let loaded: { id: Recording["id"]; sound: Sound; stopWatching: () => void } | undefined;

function load({ id, url }: Recording): Sound {
  unload();
  const sound = loadSound(url, {
    onProgress(position, length) {
      // A report that comes after a pause would pull the slider from under the finger.
      if (playbackOf(id).isPlaying) change(id, { position, length: length || undefined });
    },
    onPlayingChange: (isPlaying) => change(id, { isPlaying }),
    onError(message) {
      console.warn("The recording cannot be played:", message);
      unload();
      change(id, { hasFailed: true });
    },
  });
  sound.seek(playbackOf(id).position);
  loaded = { id, sound, stopWatching: watchInterruptions() };
  return sound;
}

function watchInterruptions(): () => void {
  const stopWatchingMedia = shownMedia.subscribe(() => {
    const media = shownMedia.get();
    if (media && media.kind !== "image") pauseRecording();
  });
  // Only players with a surface are paused for us: this one would go round and round in the pocket.
  const leaving = AppState.addEventListener("change", (state) => {
    if (state === "background") pauseRecording();
  });
  return () => {
    stopWatchingMedia();
    leaving.remove();
  };
}

function unload(): void {
  if (!loaded) return;
  const { id, sound, stopWatching } = loaded;
  loaded = undefined;
  stopWatching();
  sound.release();
  change(id, { isPlaying: false });
}

/** From where it stands. Whatever else was playing stops. */
export function play(recording: Recording): void {
  const sound = loaded?.id === recording.id ? loaded.sound : load(recording);
  change(recording.id, { isPlaying: true, hasFailed: false });
  sound.play();
}

/** Whichever it is. */
export function pauseRecording(): void {
  if (!loaded) return;
  change(loaded.id, { isPlaying: false });
  loaded.sound.pause();
}

/** Follows the finger on the slider; the player is told when that is lifted. */
export const moveTo = (id: Recording["id"], position: number): void => change(id, { position });

export function seek(id: Recording["id"], position: number): void {
  moveTo(id, position);
  if (loaded?.id === id) loaded.sound.seek(position);
}

export function stopRecordings(): void {
  unload();
  playbacks.set({});
}
