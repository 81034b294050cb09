import { Media } from "./answers.ts";

const RATE = 8000;
const HEADER = 44;
const SCALE = [262, 294, 330, 392, 440];

/** The key of a call's recording. Like a real one it bears the number, with its plus. */
export const recordingKey = (number: string, seconds: number) =>
  `recordings/${number}/${seconds}.wav`;

/** Soft tones, two a second, for as long as the path says. */
export function makeRecording(path: string): Media | undefined {
  const seconds = /^data\/recordings\/[^/]*\/(\d{1,4})\.wav$/.exec(path)?.[1];
  if (!seconds) return undefined;
  const samples = Number(seconds) * RATE;
  const wave = Buffer.alloc(HEADER + samples);
  wave.write("RIFF    WAVEfmt ");
  wave.writeUInt32LE(wave.length - 8, 4);
  // The format's length; plain samples on one channel; their rate, twice; eight bits each.
  for (const [place, word] of [16, 0x10001, RATE, RATE, 0x80001].entries()) {
    wave.writeUInt32LE(word, 16 + place * 4);
  }
  wave.write("data", 36);
  wave.writeUInt32LE(samples, 40);
  for (let sample = 0; sample < samples; sample++) {
    const beat = (sample * 2) / RATE;
    const pitch = SCALE[Math.floor(beat) % SCALE.length] ?? 0;
    const loudness = 20 * (1 - (beat % 1));
    wave[HEADER + sample] = 128 + loudness * Math.sin((2 * Math.PI * pitch * sample) / RATE);
  }
  return new Media("audio/wav", wave);
}
