/**
 * Encodes and decodes base64 without the platform's own functions. Three bytes make a group of 24
 * bits, which is written as four digits of six bits; decoding collects six bits per digit and
 * gives out a byte whenever eight are there.
 */
const ALPHABET = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

/** Encodes a text that holds one byte per character. */
function btoa(text = ""): string {
  let encoded = "";
  for (let at = 0; at < text.length; at += 3) {
    const size = Math.min(3, text.length - at);
    let group = 0;
    for (let i = 0; i < 3; i++) {
      // Missing bytes of the last group count as zero bits.
      const byte = i < size ? text.charCodeAt(at + i) : 0;
      if (byte > 255) {
        throw new Error(
          "'btoa' failed: The string to be encoded contains characters outside of the Latin1 range.",
        );
      }
      group = (group << 8) | byte;
    }
    for (let i = 0; i < 4; i++) {
      // A group of n bytes needs n + 1 digits, the rest is padding: "M" becomes "TQ==".
      encoded += i <= size ? ALPHABET.charAt((group >> (18 - 6 * i)) & 63) : "=";
    }
  }
  return encoded;
}

/** Decodes to a text with one character per byte; skips characters that are no base64. */
function atob(base64Text = ""): string {
  const digits = base64Text.replace(/=+$/, "");
  // A single digit left over holds six bits, too few for a byte.
  if (digits.length % 4 === 1) {
    throw new Error("'atob' failed: The string to be decoded is not correctly encoded.");
  }
  let decoded = "";
  let bits = 0;
  let bitCount = 0;
  for (const digit of digits) {
    const value = ALPHABET.indexOf(digit);
    if (value < 0) continue;
    // At most six bits wait for the next digit, so twelve are enough, and the mask keeps the
    // number from growing with the text.
    bits = ((bits << 6) | value) & 0xfff;
    bitCount += 6;
    if (bitCount >= 8) {
      bitCount -= 8;
      decoded += String.fromCharCode((bits >> bitCount) & 255);
    }
  }
  return decoded;
}

export const base64 = { btoa, atob };
