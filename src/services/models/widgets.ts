import type { ScenarioCatalogue, ScenarioRecord } from "@/foundation/records/topic";
import { path } from "../http/transport";
import { type GraphQLRow, HelpdeskGraphQL } from "./graphql";

interface BrandLanguages {
  defaultLang?: string;
  nativeLang?: string;
}

/** A change of a brand's settings: the operation's arguments come in the order of the variables. */
function ofBrand<Args extends unknown[]>(
  name: string,
  others: Record<string, string>,
): GraphQLRow<[brandId: string, ...Args]> {
  return { name, variables: { brandId: "ID!", ...others }, values: "inOrder" };
}

/** The topics of the knowledge base, and the settings of the help widget and the help centre. */
export class Widgets extends HelpdeskGraphQL {
  private static SCENARIOS = `${this.url}/scenarios`;

  static getAllScenariosByTenantId = this.restBody<ScenarioCatalogue, []>(
    "GET",
    `${this.SCENARIOS}/all`,
  );
  static getAllScenarios = this.restBody<
    ScenarioCatalogue,
    [brandId: string, options?: BrandLanguages]
  >("GET", (brandId) => this.SCENARIOS + path`/all/${brandId}`, {
    params: (_, { defaultLang, nativeLang } = {}) =>
      defaultLang && nativeLang ? { defaultLang, nativeLang } : {},
  });
  static async getScenarioByScenarioId(scenarioId: string) {
    const to = this.SCENARIOS + path`/${scenarioId}`;
    return { data: (await this.axios.get<{ response?: ScenarioRecord }>(to)).data.response };
  }
  static async updateScenarioWithOnboardingQuestion(
    brandId: string,
    questionAndSelectedOption: unknown,
  ) {
    const { data } = await this.axios.post<{ response?: unknown }>(
      `${this.SCENARIOS}/updateScenarioWithOnboardingQuestion`,
      { brandId, questionAndSelectedOption },
    );
    return { data: data.response };
  }
  static async defaultScenariosRelatedToOnboardingQuestion() {
    const to = `${this.SCENARIOS}/defaultScenariosRelatedToOnboardingQuestion`;
    return (await this.axios.get<{ data?: unknown }>(to)).data.data;
  }

  static syncScenarioWidgetConfiguration = this.mutation(
    ofBrand<[conf: object]>("syncScenarioWidgetConfiguration", {
      conf: "ScenarioWidgetConfiguration!",
    }),
  );
  static bulkSaveScenarioWidgetConfiguration = this.mutation(
    ofBrand<[conf: object]>("bulkSaveScenarioWidgetConfiguration", {
      conf: "ScenarioWidgetConfiguration!",
    }),
  );
  static updateScenarioWidgetConfiguration = this.mutation(
    ofBrand<[conf: object, lang?: string]>("updateScenarioWidgetConfiguration", {
      conf: "ScenarioWidgetConfiguration!",
      lang: "String",
    }),
  );
  static syncFaqWidgetStatusConfiguration = this.mutation(
    ofBrand<[conf: boolean]>("syncFaqWidgetStatusConfiguration", { conf: "Boolean!" }),
  );
  static syncOrderWidgetStatusConfiguration = this.mutation(
    ofBrand<[conf: boolean]>("syncOrderWidgetStatusConfiguration", { conf: "Boolean!" }),
  );
  static syncHelpcenterStatusConfiguration = this.mutation(
    ofBrand<[conf: boolean]>("syncHelpcenterStatusConfiguration", { conf: "Boolean!" }),
  );
  static syncOrderScenarioStatusConfiguration = this.mutation(
    ofBrand<[orderScenarioStatus: boolean]>("syncOrderScenarioStatusConfiguration", {
      orderScenarioStatus: "Boolean!",
    }),
  );
  static syncWidgetStatusConfiguration = this.mutation(
    ofBrand<[widgetName: string, status: boolean]>("syncWidgetStatusConfiguration", {
      widgetName: "String!",
      status: "Boolean!",
    }),
  );
  static syncFaqLabelConfiguration = this.mutation(
    ofBrand<[conf: string]>("syncFaqLabelConfiguration", { conf: "String!" }),
  );
  static syncAgentFavouritesConfiguration = this.mutation(
    ofBrand<[agentFavourites: string[]]>("syncAgentFavouritesConfiguration", {
      agentFavourites: "[ID]!",
    }),
  );
  static updateCustomerPortalSettings = this.mutation(
    ofBrand<[customerPortalSetting: object]>("updateCustomerPortalSettings", {
      customerPortalSetting: "BrandCustomerPortalSettings!",
    }),
  );
  static syncHelpcenterConfiguration = this.mutation({
    ...ofBrand<[conf: object]>("syncHelpcenterStyleConfiguration", {
      conf: "HelpcenterStyleConfigurationInput!",
    }),
    selection: "brandLogo brandIcon color socialMediaLink { facebook twitter website }",
  });
  static syncOrderFaqLabelConfiguration = this.mutation(
    ofBrand<[conf: string]>("syncOrderFaqLabelConfiguration", { conf: "String!" }),
  );
  static syncQuickLinkConfig = this.mutation(
    ofBrand<[conf: object]>("syncQuickLinkConfig", { conf: "HomeScreenConfigInput!" }),
  );

  static deleteScenarioById = this.mutation<unknown, [scenarioId: string]>({
    name: "deleteScenario",
    variables: { scenarioId: "String!" },
    values: "inOrder",
  });
}
