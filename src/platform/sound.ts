import { createVideoPlayer } from "expo-video";
import type { Sound, SoundListener } from "./soundTypes";

/** It is heard also on a phone set to silent. */
export function loadSound(url: string, listener: SoundListener): Sound {
  const player = createVideoPlayer(url);
  player.loop = true;
  player.timeUpdateEventInterval = 0.25;
  let isLoaded = false;
  let start = 0;
  const subscriptions = [
    player.addListener("statusChange", ({ status, error }) => {
      if (status === "error") listener.onError(error?.message ?? "");
      if (status !== "readyToPlay" || isLoaded) return;
      isLoaded = true;
      if (start) player.currentTime = start;
    }),
    player.addListener("timeUpdate", ({ currentTime }) => {
      // Android gives a length that it does not know as a number far below zero.
      if (isLoaded) listener.onProgress(currentTime, Math.max(player.duration || 0, 0));
    }),
    player.addListener("playingChange", ({ isPlaying }) => {
      // A player that waits for more of its file does not count as playing, but will go on.
      if (isPlaying || player.status === "readyToPlay") listener.onPlayingChange(isPlaying);
    }),
  ];
  return {
    play: () => player.play(),
    pause: () => player.pause(),
    seek(position) {
      if (isLoaded) player.currentTime = position;
      else start = position;
    },
    release() {
      for (const subscription of subscriptions) subscription.remove();
      player.pause();
      player.release();
    },
  };
}
