/*
 * Checks the text of the models' GraphQL operations against the demo schemas, without sending a
 * request. Each model's static members that carry a `text` are parsed and validated against the
 * schema found under the model's `url`, and the mistakes are compared with an empty list. The
 * upload operations come as a JSON string, so their query is taken out of it first.
 */
import { parse, validate } from "graphql";
import { expect, test } from "vitest";
import { schemas } from "../../../demo/graphql/index.ts";
import { Conversation } from "./conversation";
import { Cookie } from "./cookie";
import { Customers } from "./customers";
import { File } from "./file";
import { HelpdeskGraphQL } from "./graphql";
import { InboxConversation } from "./inboxConversation";
import { Lead } from "./lead";
import { Message } from "./message";
import { Order } from "./order";
import { PropertyConfig } from "./propertyConfig";
import { Shipment } from "./shipment";
import { SourcePerson } from "./sourcePerson";
import { Stats } from "./stats";
import { Subscription } from "./subscription";
import { Tenant } from "./tenant";
import { Timeline } from "./timeline";
import { Widgets } from "./widgets";

/** Every model with GraphQL operations: a new one is added here. */
const MODELS = [
  ...[HelpdeskGraphQL, Conversation, Cookie, Customers, File, InboxConversation, Lead, Message],
  ...[Order, PropertyConfig, Shipment, SourcePerson, Stats, Subscription, Tenant, Timeline],
  Widgets,
];

function mistakesIn(url: string, text: string): string[] {
  const schema = schemas[url];
  // An address without a schema counts as a mistake, so operations behind it fail the test instead
  // of going unchecked.
  if (!schema) return [`Nothing answers at "${url}"`];
  return validate(schema, parse(text)).map(({ message }) => message);
}

test.each(MODELS.map((model) => [model.name, model] as const))(
  "the service understands every operation of %s",
  (_, model) => {
    // `Object.entries` sees only the class's own static fields, so an inherited operation is
    // checked with the class that declares it.
    const operations = Object.entries(model).filter(([, member]) => member?.text);
    const mistakes = operations.flatMap(([name, { text }]) =>
      mistakesIn(model.url, text).map((mistake) => `${name}: ${mistake}`),
    );
    expect(mistakes).toEqual([]);
  },
);

test.each([File.getUploadProps(), File.getUploadPropsForPublic()])(
  "the service understands the upload $operations",
  ({ operations }) => {
    expect(mistakesIn(File.url, JSON.parse(operations).query)).toEqual([]);
  },
);
