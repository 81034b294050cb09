/** An agent of the workspace, as the users service keeps it. */
export interface UserRecord {
  id: string;
  userId?: string;
  tenantId?: string;
  role?: string;
  email?: string;
  firstName?: string;
  lastName?: string;
  fullName?: string;
  imageURL?: string;
  /** Absent counts as true, null as false. */
  isChatAccess?: boolean | null;
  awayMode?: boolean;
  canAcceptLiveChannels?: boolean;
  canAcceptTicketChannels?: boolean;
  canBeAssignedToConversations?: boolean;
  layout?: string;
  activeTabFilterType?: string;
  undoMessage?: boolean;
  isSignatureEnabled?: boolean;
  /** HTML, possibly with property tokens. */
  signatureText?: string;
  notificationSettings?: Record<string, unknown>;
  [field: string]: unknown;
}

export interface TeamRecord {
  teamId: string;
  name: string;
}

/** Says that an agent belongs to a team. */
export interface TeamMembership {
  teamId: string;
  userId: string;
}

export interface BrandRecord {
  brandId: string;
  tenantId?: string;
  brandName?: string;
  brandIcon?: string;
  brandLogo?: string;
  brandColor?: string;
  liveChannelsList?: string[];
  premiumFeatures?: { undoMessage?: boolean; sms?: boolean };
  createdAt?: string | number;
  /** "v1" or "v2"; absent counts as "v2". */
  workloadManagementVersion?: string;
  /** With the type "MANUAL" nobody is assigned a conversation automatically. */
  assignmentSettings?: { type?: string };
  /** Get a blind copy of every reply. */
  autoAddBCCEmails?: string[] | null;
  taskbotProfile?: { taskbotName?: string };
  /** Every conversation needs a topic before it is closed. */
  topicSelection?: boolean;
  /** What agents can name as the reasons of a refund. */
  refundReasons?: string[];
  [field: string]: unknown;
}

export interface ConnectorRecord {
  appClientId: string;
  brandId?: string;
  connectorId?: string;
  connectorName?: string;
  connectorImageUrl?: string;
  /** Of the store: its domain, with or without a scheme. */
  name?: string;
  /** Where the store's staff work, if that is not below its domain. */
  adminURL?: string;
  isActive?: boolean;
  isRechargeAppEnable?: boolean;
  isSmileEnabled?: boolean;
  [field: string]: unknown;
}

export interface EmailChannelRecord {
  emailId: string;
  emailUuid?: string;
  isDefault?: boolean;
  /** Of all addresses of its brand. */
  isDefaultBrandEmail?: boolean;
  brandId?: string;
}

/** A property of customers, conversations or orders, as the workspace defines it. */
export interface PropertyDefinition {
  /** The key of the value in the record that it belongs to. */
  propertyName: string;
  /** Tells the properties of a conversation that are chosen rather than filled in: its topic and what is linked. */
  name?: string;
  displayName?: string;
  type?: string;
  /** "Conversation Data" for a conversation's property; anything else is a customer's. */
  groupName?: string;
  isAgentEditable?: boolean;
  /** Offered in replies and macros. */
  isToken?: boolean;
  dropdownListOption?: string[];
  showInUCP?: boolean;
  sortOrder?: number;
  createdAt?: number | string;
  /** In a form: needed before the conversation may be closed. */
  required?: boolean;
  addInForm?: boolean;
  /** The integration that the value comes from. */
  apiSource?: string;
  [field: string]: unknown;
}

export interface AttributeLists {
  globalAttributes?: PropertyDefinition[];
  customAttributes?: PropertyDefinition[];
}

/** The workspace configuration, keyed by the request that fetched each entry. */
export interface WorkspaceConfig {
  "get/teams"?: {
    /** A list; older services send a record keyed by team id. */
    teams?: TeamRecord[] | Record<string, TeamRecord>;
    teamsAndUsers?: TeamMembership[];
  };
  "get/brand/single"?: BrandRecord;
  "get/brands"?: BrandRecord[];
  "get/connector"?: Record<string, ConnectorRecord>;
  "get/emails"?: Record<string, EmailChannelRecord>;
  "get/localization"?: { currency?: { symbol?: string } };
  "get/attributes/conversation"?: AttributeLists;
  "get/attributes/people"?: AttributeLists;
  [request: string]: unknown;
}

export interface HelpCenterStatus {
  brandId: string;
  helpcenterStatus: boolean;
}

/** A connected channel: a Facebook page, a phone number, a WhatsApp account … */
export interface ChannelRecord {
  channelId: string;
  businessBrandId?: string;
  /** The name of a Facebook page. */
  businessName?: string;
  /** "VERIFIED" when a WhatsApp number can be used. */
  status?: string;
  /** Whether an SMS number can send. */
  isActive?: boolean;
  [field: string]: unknown;
}

/** A webhook that agents can trigger for a conversation. */
export interface HttpTargetRecord {
  id: string;
  title: string;
  [field: string]: unknown;
}

/** Which properties the customer profile shows, in this order. */
export interface AttributeLayout {
  visibleAttributes: string[];
  hiddenAttributes: string[];
}

/** The same for the profile's widgets. */
export interface WidgetLayout {
  visibleWidgets: string[];
  hiddenWidgets: string[];
}

export interface ChannelLists {
  facebookChannels: ChannelRecord[];
  smsIntegrations: ChannelRecord[];
  attentiveChannels: ChannelRecord[];
  whatsappChannels: ChannelRecord[];
  aircallChannels: ChannelRecord[];
}
