/** A player without a surface. It starts paused, and over again at its end. */
export interface Sound {
  play(): void;
  pause(): void;
  /** In seconds; also before the sound is loaded. */
  seek(position: number): void;
  /** Silences it for good: nothing is reported any more. */
  release(): void;
}

export interface SoundListener {
  /** In seconds. The length is 0 as long as it is not known. */
  onProgress(position: number, length: number): void;
  /** The system too stops a sound, for a telephone call for instance. */
  onPlayingChange(isPlaying: boolean): void;
  /** It cannot be loaded or played. */
  onError(message: string): void;
}
