/*
 * Connects the client to a real socket.io server on a local port and looks at both ends: which
 * sockets the server holds and what it hears, and which handlers the client calls. The port is
 * known once the server listens, so its address goes into the environment first and the client is
 * imported after that. The tests count connections, so the cleanup between them waits until none
 * is left.
 */
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { Server } from "socket.io";
import { afterAll, afterEach, expect, test, vi } from "vitest";

const httpServer = createServer();
const service = new Server(httpServer, { path: "/websocket/socket.io" });
const operators = service.of("/operator");
// Port 0 lets the system choose a free one.
await new Promise<void>((resolve) => httpServer.listen(0, resolve));
const { port } = httpServer.address() as AddressInfo;
vi.stubEnv("EXPO_PUBLIC_WS_ORIGIN", `http://localhost:${port}`);
const { Socket } = await import("./socket");

const session = { operatorId: "ann", tenantId: "shop", awayMode: false };
const connected = (count = 1) => vi.waitFor(() => expect(operators.sockets.size).toBe(count));

afterEach(async () => {
  if (Socket.socket) Socket.disconnectSocket();
  await connected(0);
});
afterAll(() => service.close());

test("events go out in the agent's own name, and nowhere without a connection", async () => {
  const heard: unknown[] = [];
  operators.once("connection", (socket) => {
    // Query values travel as text, so false arrives as "false".
    expect(socket.handshake.query).toMatchObject({ ...session, awayMode: "false" });
    socket.onAny((event, data) => heard.push([event, data]));
  });
  // No agent is known yet, so there is nothing to connect with and the event is dropped.
  Socket.emit("updateStatus", { id: "too early" });
  Socket.initialize(session);
  // Sent before the connection stands: the library holds it back until then. The two ids given
  // here are overwritten with the session's.
  Socket.emit("updateStatus", { id: "1", operatorId: "ben", tenantId: "other" });
  await vi.waitFor(() =>
    expect(heard).toEqual([["updateStatus", { id: "1", operatorId: "ann", tenantId: "shop" }]]),
  );
});

test("a new connection takes the place of the old one and of its handlers", async () => {
  const old = vi.fn();
  const current = vi.fn();
  Socket.initialize(session);
  Socket.addListener("event", old);
  await connected();
  Socket.initialize({ ...session, tenantId: "other" });
  Socket.addListener("event", current);
  await vi.waitFor(() =>
    expect(
      [...operators.sockets.values()].map(({ handshake }) => handshake.query.tenantId),
    ).toEqual(["other"]),
  );
  operators.emit("event", 1);
  await vi.waitFor(() => expect(current).toHaveBeenCalledExactlyOnceWith(1));
  expect(old).not.toHaveBeenCalled();
});

// The library reconnects by itself after the first kind of cut but not after the second, where the
// client's own retry has to step in.
test.each([
  ["the network fails", () => [...operators.sockets.values()].map(({ conn }) => conn.close())],
  ["the service closes it", () => operators.disconnectSockets()],
])("the connection comes back with its handlers after %s", async (_, cut) => {
  const reconnecting = vi.fn();
  const event = vi.fn();
  Socket.initialize(session);
  Socket.addListener("reconnecting", reconnecting);
  Socket.addListener("event", event);
  await connected();
  const [first] = operators.sockets.keys();
  cut();
  // Waiting for zero first keeps the old connection from passing for the new one.
  await connected(0);
  await connected();
  expect(operators.sockets.has(String(first))).toBe(false);
  expect(reconnecting).toHaveBeenCalledOnce();
  operators.emit("event", 2);
  await vi.waitFor(() => expect(event).toHaveBeenCalledExactlyOnceWith(2));
});
