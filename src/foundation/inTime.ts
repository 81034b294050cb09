/** The agent waits until a record is read afresh: better without that than half a minute. */
const LONGEST_READ_MS = 5000;

/** Fails where the answer takes longer than an agent should wait. */
export async function inTime<Answer>(read: Promise<Answer>): Promise<Answer> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const tooLate = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error("The answer is too slow")), LONGEST_READ_MS);
  });
  try {
    return await Promise.race([read, tooLate]);
  } finally {
    clearTimeout(timer);
  }
}
