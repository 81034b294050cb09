/*
 * Runs the type check, the linter, two unit test runners and the browser journeys one after
 * another, adds up their counts and turns the total into the exit code. A check that fails does
 * not stop those after it. The runners share one report path, so they must not run side by side.
 */
import { spawnSync } from "node:child_process";
import { mkdtempSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { buildWeb } from "./buildWeb.ts";
import { findChromium } from "./chromium.ts";

interface Count {
  passed: number;
  failed: number;
}

const reports = mkdtempSync(join(tmpdir(), "velmarion-"));
const report = join(reports, "report.json");
const total: Count = { passed: 0, failed: 0 };

/** A runner that writes its counts into the report; one that breaks off counts as a failure. */
function run(title: string, command: string, args: string[], count?: (report: never) => Count) {
  console.log(`\n── ${title}`);
  // A runner that dies before it writes would otherwise be credited with the counts of the one
  // before.
  rmSync(report, { force: true });
  const { status } = spawnSync(command, args, {
    stdio: ["ignore", "inherit", "inherit"],
    env: { ...process.env, CHROMIUM: chromium, PLAYWRIGHT_JSON_OUTPUT_NAME: report },
  });
  // Without a reader the whole command is one check: status 0 gives 1 passed, and the next line
  // makes any other status 1 failed.
  const counted = count ? countIn(count) : { passed: status === 0 ? 1 : 0, failed: 0 };
  // With 12 passed, none failed and status 1, the result is 12 and 1. A command that cannot start
  // has the status null and lands here too.
  if (status !== 0 && counted.failed === 0) counted.failed = 1;
  total.passed += counted.passed;
  total.failed += counted.failed;
}

function countIn(count: (report: never) => Count): Count {
  try {
    return count(JSON.parse(readFileSync(report, "utf8")) as never);
  } catch {
    return { passed: 0, failed: 1 };
  }
}

const ofJest = (result: { numPassedTests: number; numFailedTests: number }) => ({
  passed: result.numPassedTests,
  failed: result.numFailedTests,
});

const ofPlaywright = ({ stats }: { stats: { expected: number; unexpected: number } }) => ({
  passed: stats.expected,
  failed: stats.unexpected,
});

/**
 * Must stand before the first run(), which reads it for the environment.
 */
const chromium = findChromium();
run("Types", "tsc", ["--noEmit"]);
run("Lint", "biome", ["check", "--error-on-warnings", "."]);
run(
  "Logic",
  "vitest",
  ["run", "--reporter=default", "--reporter=json", `--outputFile.json=${report}`],
  ofJest,
);
run("Phone forms", "jest", ["--silent", "--forceExit", "--json", `--outputFile=${report}`], ofJest);
buildWeb();
run("Journeys", "playwright", ["test"], ofPlaywright);
rmSync(reports, { recursive: true });

console.log(`\n${total.passed} passed, ${total.failed} failed`);
process.exitCode = total.failed ? 1 : 0;
