/**
 * What the customer has written and nobody has read. A conversation that somebody marks as unread on
 * purpose is counted too, but no message comes with that: looking at it does not undo the mark.
 */
export class News {
  isUnread = false;
  private isCounted = false;
  /** A message whose count is still to come. */
  private isAwaited = false;

  arrive(): void {
    // The count may have been quicker, or somebody's mark stood there before.
    this.isUnread ||= this.isCounted;
    this.isAwaited = true;
  }

  count(unread: number): void {
    this.isCounted = unread > 0;
    this.isUnread = this.isCounted && (this.isUnread || this.isAwaited);
    if (this.isCounted) this.isAwaited = false;
  }

  /** A message that came during an outage, and its count with it. */
  arriveLate(): void {
    this.isUnread = true;
  }

  markRead(): void {
    this.isUnread = false;
    this.isCounted = false;
  }
}
