/*
 * Stands in for the video library with players that only keep state. The app changes that state
 * through play, pause and the fields, and a test changes it through report, which also calls the
 * listeners.
 */
import { useState } from "react";
import { View } from "react-native";

type Listener = (event: object) => void;

/** It plays nothing: a test reads what it was told and reports in its place. */
class Player {
  source = "";
  loop = false;
  playing = false;
  status = "loading";
  currentTime = 0;
  duration = 0;
  isReleased = false;
  private listeners = new Set<{ name: string; listener: Listener }>();
  play() {
    this.playing = true;
  }
  pause() {
    this.playing = false;
  }
  replay() {
    this.currentTime = 0;
    this.play();
  }
  release() {
    this.isReleased = true;
  }
  addListener(name: string, listener: Listener) {
    const entry = { name, listener };
    this.listeners.add(entry);
    return { remove: () => this.listeners.delete(entry) };
  }
  report(event: object, eventName = "statusChange") {
    // The state is set before the listeners run, so one that reads the player sees the new values,
    // and what it changes is not overwritten.
    Object.assign(this, event);
    for (const { name, listener } of this.listeners) if (name === eventName) listener(event);
  }
}

/** Those without a surface, the oldest first. */
export const soundPlayers: Player[] = [];

export function createVideoPlayer(source: string) {
  const player = Object.assign(new Player(), { source });
  soundPlayers.push(player);
  return player;
}

export function useVideoPlayer(source: string, setUp: (player: Player) => void) {
  // The initial function runs once for a mounted component, so later renders keep the same player,
  // and a changed source does not replace it.
  return useState(() => {
    const player = Object.assign(new Player(), { source });
    setUp(player);
    return player;
  })[0];
}

export const VideoView = (props: object) => <View testID="video" {...props} />;
