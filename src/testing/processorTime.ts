/** For tests: the milliseconds that a task computes, without those it waits on a busy machine. */
export function processorTime(task: () => void): number {
  const before = process.threadCpuUsage();
  task();
  return process.threadCpuUsage(before).user / 1000;
}
