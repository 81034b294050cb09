/** How something comes in at the newest end: a style for an animated view. */
export const appear = {
  animationName: {
    from: { opacity: 0, transform: [{ translateY: 8 }] },
    to: { opacity: 1, transform: [{ translateY: 0 }] },
  },
  animationDuration: 180,
  animationTimingFunction: "ease-out",
} as const;
