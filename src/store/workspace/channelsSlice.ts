/*
 * Keeps the workspace's channel lists in the store, along with the state of the request behind
 * each. One helper turns a service call into a loading action, and the table of these actions
 * drives both the reducer and the exported list of loads. The workspace reducer puts everything
 * back to its initial state when a session begins.
 */
import type { ChannelLists, ChannelRecord } from "@/foundation/records/workspace";
import type { HttpResponse } from "@/services/http/transport";
import { Channels } from "@/services/models/channels";
import { Sms } from "@/services/models/sms";
import { idle, type LoadState, loadAction, trackLoads } from "../asyncAction";
import { listIn } from "./failures";
import { workspaceReducer } from "./workspaceReducer";

/** The operation is named in a function: its model is loaded with the first request, not with the store. */
const load = (
  verb: string,
  operation: () => (tenantId: string) => Promise<HttpResponse<{ data?: ChannelRecord[] }>>,
) =>
  loadAction(`channels/${verb}`, async ({ getState }) => {
    // The token is read when the load runs; without one, the tenant id is sent as an empty string.
    const { token } = getState().auth;
    const fetchAll = operation();
    return listIn((await fetchAll(token ? token.tenantId : "")).data.data);
  });

/**
 * Each key is the state field of a list, and each verb is the field of its load state, so both
 * must match ChannelsState.
 */
const LOADS = {
  facebookChannels: load("fetchAllFacebookChannels", () => Channels.fetchAllFacebookChannel),
  attentiveChannels: load("fetchAllAttentiveChannels", () => Channels.fetchAllAttentiveChannel),
  aircallChannels: load("fetchAllAircallChannels", () => Channels.fetchAllAircallChannels),
  whatsappChannels: load("fetchAllWhatsappChannels", () => Channels.fetchAllWhatsappChannels),
  smsIntegrations: load("getAllSmsIntegrations", () => Sms.getAllSmsIntegrations),
};

export const channelLoads = Object.values(LOADS);

interface ChannelsState extends ChannelLists {
  fetchAllFacebookChannels: LoadState;
  fetchAllAttentiveChannels: LoadState;
  fetchAllAircallChannels: LoadState;
  fetchAllWhatsappChannels: LoadState;
  getAllSmsIntegrations: LoadState;
}

const initialState: ChannelsState = {
  facebookChannels: [],
  attentiveChannels: [],
  aircallChannels: [],
  whatsappChannels: [],
  smsIntegrations: [],
  fetchAllFacebookChannels: idle,
  fetchAllAttentiveChannels: idle,
  fetchAllAircallChannels: idle,
  fetchAllWhatsappChannels: idle,
  getAllSmsIntegrations: idle,
};

export const channelsReducer = workspaceReducer(initialState, (builder) =>
  trackLoads(builder, LOADS),
);
