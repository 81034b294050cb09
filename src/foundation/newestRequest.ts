/**
 * Tells answers apart when requests overtake one another. Call it as a request starts; what it gives
 * says, once the answer is there, whether that request is still the newest.
 */
export function createTurns(): () => () => boolean {
  let newest = 0;
  return () => {
    const turn = ++newest;
    return () => turn === newest;
  };
}
