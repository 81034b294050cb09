import type { Subject } from "./subject.ts";

/** The settings of the help widget and the help centre, for which the phone app has no screens. */
export const helpSettings: Subject = {
  typeDefs: `
    extend type Mutation {
      syncScenarioWidgetConfiguration(brandId: ID!, conf: ScenarioWidgetConfiguration!): JSON
      bulkSaveScenarioWidgetConfiguration(brandId: ID!, conf: ScenarioWidgetConfiguration!): JSON
      updateScenarioWidgetConfiguration(
        brandId: ID!, conf: ScenarioWidgetConfiguration!, lang: String
      ): JSON
      syncFaqWidgetStatusConfiguration(brandId: ID!, conf: Boolean!): JSON
      syncOrderWidgetStatusConfiguration(brandId: ID!, conf: Boolean!): JSON
      syncHelpcenterStatusConfiguration(brandId: ID!, conf: Boolean!): JSON
      syncOrderScenarioStatusConfiguration(brandId: ID!, orderScenarioStatus: Boolean!): JSON
      syncWidgetStatusConfiguration(brandId: ID!, widgetName: String!, status: Boolean!): JSON
      syncFaqLabelConfiguration(brandId: ID!, conf: String!): JSON
      syncAgentFavouritesConfiguration(brandId: ID!, agentFavourites: [ID]!): JSON
      updateCustomerPortalSettings(
        brandId: ID!, customerPortalSetting: BrandCustomerPortalSettings!
      ): JSON
      syncHelpcenterStyleConfiguration(
        brandId: ID!, conf: HelpcenterStyleConfigurationInput!
      ): HelpcenterStyle
      syncOrderFaqLabelConfiguration(brandId: ID!, conf: String!): JSON
      syncQuickLinkConfig(brandId: ID!, conf: HomeScreenConfigInput!): JSON
      deleteScenario(scenarioId: String!): JSON
    }
    scalar ScenarioWidgetConfiguration
    scalar BrandCustomerPortalSettings
    scalar HelpcenterStyleConfigurationInput
    scalar HomeScreenConfigInput
    type HelpcenterStyle {
      brandLogo: String, brandIcon: String, color: String, socialMediaLink: SocialMediaLink
    }
    type SocialMediaLink { facebook: String, twitter: String, website: String }
  `,
  resolvers: {},
};
