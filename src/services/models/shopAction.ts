import type { Amount } from "@/foundation/records/order";
import { restOperation } from "../http/restRow";
import { axiosGetter, type ClientKind } from "../http/sessionClient";
import { type HttpResponse, type Method, RequestFailure } from "../http/transport";
import { AbstractGraphQL } from "./graphql";

export interface StoreLocation {
  id: number | string;
  address1?: string;
  address2?: string;
  city?: string;
  province?: string;
  country_name?: string;
  zip?: string;
}

/** The action was carried out only when `status` is true. */
export interface ShopAnswer {
  status?: boolean;
  /** For the agent. */
  message?: string;
  /** The most that can still be refunded. */
  response?: { amount?: Amount };
  locations?: StoreLocation[];
}

/** What an action comes to in another kind of shop: nothing was sent. */
export type NotPresent = Error & { status?: undefined; data?: undefined };

interface ShopActionRow<Given> {
  /** The service that carries it out. */
  on: ClientKind;
  method?: Method;
  path: string | ((given: Given) => string);
  body?: (given: Given) => object;
  isRead?: true;
  /** Milliseconds, for an action that takes longer than most. */
  timeout?: number;
  /** The name of an action that only Shopify has. */
  onlyShopify?: string;
  /** Later requests stay on the client that an earlier action chose. */
  keepsSwitch?: true;
}

/**
 * An agent's action on a shop's orders. It leaves the switch of the GraphQL models on its own
 * client, but does not depend on it: another action may turn the switch before this one is sent.
 */
export function shopAction<Given extends { connectorName?: string }, Answer = ShopAnswer>({
  on,
  method = "POST",
  path,
  body,
  isRead,
  timeout,
  onlyShopify,
  keepsSwitch,
}: ShopActionRow<Given>) {
  const service = {
    get axios() {
      return axiosGetter(on);
    },
  };
  const send = restOperation<Answer, [Given]>(service, method, path, { body, isRead, timeout });

  return async (given: Given): Promise<HttpResponse<Answer> | NotPresent> => {
    if (onlyShopify && given.connectorName !== "shopify") {
      console.log("currently dont have any shop");
      return new Error(`${onlyShopify} is not present for ${given.connectorName}`);
    }
    if (!keepsSwitch) await AbstractGraphQL.setAxiosBaseUrl(on);
    // A read that is refused has no answer: taken for one, it would show an order of nothing.
    if (isRead || method === "GET") return send(given);
    return send(given).catch(refusalAsAnswer<Answer>);
  };
}

/** A shop says in its answer why it refuses an action; whoever asked tells the agent. */
function refusalAsAnswer<Answer>(failure: unknown): HttpResponse<Answer> {
  const answer = failure instanceof RequestFailure ? failure.response : undefined;
  if (answer?.status !== 200) throw failure;
  return answer as HttpResponse<Answer>;
}
