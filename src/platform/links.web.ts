/** Any address of the page but its root is a link. Taking it clears it, also for a reload. */
export function takeLaunchLink(): string | undefined {
  const { href, pathname, search } = location;
  if (pathname === "/" && !search) return undefined;
  history.replaceState(null, "", "/");
  return href;
}

/** A page that stays loaded gets to another address through its history. */
export function onLink(listener: (link: string) => void): () => void {
  const follow = () => {
    const link = takeLaunchLink();
    if (link) listener(link);
  };
  addEventListener("popstate", follow);
  return () => removeEventListener("popstate", follow);
}
