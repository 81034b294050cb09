import { createActors } from "./actors.ts";
import { Refusal } from "./answers.ts";
import type { CustomerSide, Pace } from "./customerSide.ts";
import type { Live } from "./live.ts";
import type { DemoState } from "./state.ts";
import type { Fault, Traffic } from "./traffic.ts";

interface Surroundings {
  traffic: Traffic;
  live: Live;
  state: () => DemoState;
  customers: () => CustomerSide;
  reset: () => void;
}

/** What journeys can make happen. Each is also POST /demo/NAME, with its argument as the body. */
export function createCommands({ traffic, live, state, customers, reset }: Surroundings) {
  const idsOf = (email?: string) =>
    state()
      .accounts.filter((account) => !email || account.email === email)
      .map(({ userId }) => userId);

  return {
    /** Everything as at the start; also forgets requests, problems and faults. */
    reset: () => reset(),
    /** The id tokens of one agent, or of all, are over now. A refresh helps. */
    expire({ email }: { email?: string } = {}) {
      for (const id of idsOf(email)) state().sessions.expire(id);
    },
    /** The refresh tokens of one agent, or of all, are refused from now on. */
    revoke({ email }: { email?: string } = {}) {
      for (const id of idsOf(email)) state().sessions.revoke(id);
    },
    lifetime({ seconds }: { seconds: number }) {
      state().clock.tokenLifetime = seconds * 1000;
    },
    fault: (fault: Fault) => traffic.add(fault),
    /** Takes back all faults and brings the network up. */
    calm: () => traffic.calm(),
    network({ up }: { up: boolean }) {
      traffic.isDown = !up;
      if (!up) live.interrupt();
    },
    /** What the version-check file says from now on. */
    version({ version, isMandatory }: { version: string; isMandatory: boolean }) {
      for (const entry of Object.values(state().appVersions)) {
        Object.assign(entry, { version, isMandatory: String(isMandatory) });
      }
    },
    /** Sends a live event to the connected agents of a workspace. */
    emit({ event, data, tenantId }: { event: string; data: unknown; tenantId?: string }) {
      live.emit(tenantId ?? state().workspaces[0].id, event, data);
    },
    /** How many apps get the live events. */
    listeners: () => live.listeners,
    /** How long mail is held and customers take to answer, from now on. */
    pace(pace: Pace) {
      customers().pace = pace;
    },
    /** The mail that could still be taken back leaves. */
    releaseMail: () => customers().releaseAll(),
    /** What has reached the customer of a conversation since the start. */
    customerReceived: ({ conversationId }: { conversationId: string }) =>
      customers().received(conversationId),
    ...createActors({ live, state }),
  };
}

export type Commands = ReturnType<typeof createCommands>;

export function runCommand(commands: Commands, name: string, argument: unknown): unknown {
  if (!Object.hasOwn(commands, name)) throw new Refusal(`There is no command "${name}"`, 404);
  const command: (argument: never) => unknown = commands[name as keyof Commands];
  return command(argument as never) ?? {};
}
