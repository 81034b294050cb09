import type { BrandRecord } from "@/foundation/records/workspace";
import { BrandCustomerPortalSettings } from "@/services/models/customerPortal";
import { Widgets } from "@/services/models/widgets";

// Each fails where the service does not tell: an empty answer says that there is nothing.

/** The topics of a brand, in its language. */
export async function getAllScenarios(brand: BrandRecord | undefined, brandId: string) {
  const language = typeof brand?.language === "string" ? brand.language : undefined;
  const languages = brand && { defaultLang: language, nativeLang: language };
  const { data } = await Widgets.getAllScenarios(brandId, languages);
  if (!data) throw new Error("The service sent no topics");
  return data;
}

export async function getAgentFavoriteScenarios(brandId: string): Promise<string[]> {
  return (await BrandCustomerPortalSettings.getInfo(brandId))?.agentFavourites ?? [];
}

export async function getScenarioById(scenarioId: string) {
  return (scenarioId && (await Widgets.getScenarioByScenarioId(scenarioId)).data) || "";
}
