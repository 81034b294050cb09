import { type Socket as Connection, io } from "socket.io-client";
import { Config } from "@/foundation/config";

export interface ConnectionParameters {
  operatorId: string;
  tenantId: string;
  awayMode: boolean;
}

const RETRY_DELAY = 2000;
const RECONNECTING = "reconnecting";

/** The one live connection. Its handlers go with it when another takes its place. */
export class Socket {
  static socket?: Connection;
  static operatorId = "";
  static tenantId = "";
  static awayMode = false;

  static initialize({ operatorId, tenantId, awayMode }: ConnectionParameters): void {
    if (Socket.socket) Socket.disconnectSocket();
    Object.assign(Socket, { operatorId, tenantId, awayMode });
    const connection = io(Config.HELPDESK_SOCKET_URL, {
      path: Config.WEBSOCKET_ENDPOINT,
      query: { operatorId, tenantId, awayMode },
      transports: ["websocket"],
      reconnectionDelay: RETRY_DELAY,
      reconnectionDelayMax: RETRY_DELAY,
      randomizationFactor: 0,
      forceNew: true,
    });
    Socket.socket = connection;

    // The library tells this to its manager's listeners only.
    const reportAttempt = () => {
      for (const handler of [...connection.listeners(RECONNECTING)]) handler();
    };
    connection.io.on("reconnect_attempt", reportAttempt);
    // And it does not try again where the service has closed the connection itself.
    connection.io.on("close", () => {
      if (connection.active || Socket.socket !== connection) return;
      setTimeout(() => {
        if (Socket.socket !== connection) return;
        reportAttempt();
        connection.connect();
      }, RETRY_DELAY);
    });
  }

  static async initializeWithPreviousValues(): Promise<void> {
    const { operatorId, tenantId, awayMode } = Socket;
    if (!operatorId || !tenantId || !awayMode) {
      throw new Error("No Previous Values for Socket Config Found, Please Initialize the socket");
    }
    Socket.initialize({ operatorId, tenantId, awayMode });
  }

  static checkIfSocketExists(): void {
    if (!Socket.socket) Socket.initializeWithPreviousValues().catch(() => {});
  }

  static disconnectSocket(): void {
    const { socket } = Socket;
    if (!socket) throw new Error("There is no connection");
    Socket.socket = undefined;
    socket.disconnect();
  }

  static addListener<Data = void>(event: string, handler: (data: Data) => void): void {
    Socket.socket?.on(event, handler);
  }

  static removeListener<Data = void>(event: string, handler: (data: Data) => void): void {
    Socket.socket?.off(event, handler);
  }

  static removeAllListeners(): void {
    Socket.socket?.off();
  }

  /** Always in the name of the connected agent. Nobody learns whether the event has left. */
  static emit(event: string, data: object): void {
    Socket.checkIfSocketExists();
    const { tenantId, operatorId } = Socket;
    try {
      Socket.socket?.emit(event, { ...data, tenantId, operatorId });
    } catch {
      // What the wire cannot carry is no reason to stop what the agent is doing.
    }
  }
}
