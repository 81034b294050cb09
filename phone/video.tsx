import { useState } from "react";
import { View } from "react-native";

type Listener = (event: object) => void;

/** It plays nothing: a test reads what it was told and reports in its place. */
class Player {
  source = "";
  loop = false;
  playing = false;
  private listeners = new Set<Listener>();
  play() {
    this.playing = true;
  }
  addListener(name: string, listener: Listener) {
    if (name === "statusChange") this.listeners.add(listener);
    return { remove: () => this.listeners.delete(listener) };
  }
  report(status: object) {
    for (const listener of this.listeners) listener(status);
  }
}

export function useVideoPlayer(source: string, setUp: (player: Player) => void) {
  return useState(() => {
    const player = Object.assign(new Player(), { source });
    setUp(player);
    return player;
  })[0];
}

export const VideoView = (props: object) => <View testID="video" {...props} />;
