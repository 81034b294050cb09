/*
 * Plays a looping sound through an audio element that is not in the page, and passes the element's
 * events on to the listener.
 */
import type { Sound, SoundListener } from "./soundTypes";

export function loadSound(url: string, listener: SoundListener): Sound {
  const audio = new Audio(url);
  audio.loop = true;
  const listening = new AbortController();
  const on = (event: keyof HTMLMediaElementEventMap, report: () => void) =>
    audio.addEventListener(event, report, { signal: listening.signal });
  // The length is NaN before the metadata is there and Infinity for an endless stream; both are
  // reported as 0.
  on("timeupdate", () =>
    listener.onProgress(audio.currentTime, Number.isFinite(audio.duration) ? audio.duration : 0),
  );
  on("play", () => listener.onPlayingChange(!audio.paused));
  on("pause", () => listener.onPlayingChange(!audio.paused));
  on("error", () => listener.onError(audio.error?.message ?? ""));
  return {
    // A pause before the first tone rejects too; what has really failed comes as an event.
    play: () => void audio.play().catch(() => {}),
    pause: () => audio.pause(),
    seek(position) {
      audio.currentTime = position;
    },
    release() {
      // Goes first, so that neither the pause nor the emptied source is reported.
      listening.abort();
      audio.pause();
      audio.removeAttribute("src");
      audio.load();
    },
  };
}
