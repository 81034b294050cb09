/**
 * Cuts JSON objects out of a text that arrives in pieces, and hands each out when its last brace has
 * come. What stands between the objects is ignored.
 */
export class ObjectCutter {
  /** The object that is still open, as far as it has come. */
  private begun = "";
  private depth = 0;
  private inString = false;
  private isEscaped = false;

  get isInsideObject(): boolean {
    return this.depth > 0;
  }

  add(piece: string): string[] {
    const objects: string[] = [];
    let start = 0;
    for (let i = 0; i < piece.length; i++) {
      const char = piece[i];
      if (this.isEscaped) this.isEscaped = false;
      else if (this.inString) {
        if (char === "\\") this.isEscaped = true;
        else if (char === '"') this.inString = false;
      } else if (char === "{") {
        if (this.depth === 0) start = i;
        this.depth++;
      } else if (this.depth > 0) {
        if (char === '"') this.inString = true;
        else if (char === "}" && --this.depth === 0) {
          objects.push(this.begun + piece.slice(start, i + 1));
          this.begun = "";
        }
      }
    }
    if (this.depth > 0) this.begun += piece.slice(start);
    return objects;
  }
}

/** The texts of the objects that a text holds; one that is still open at its end is left out. */
export function extractObjectsFromJSON(text: string): string[] {
  return new ObjectCutter().add(text);
}

export function processEvents(text: string, callback: (event: unknown) => void): void {
  for (const object of extractObjectsFromJSON(text)) callback(JSON.parse(object));
}
