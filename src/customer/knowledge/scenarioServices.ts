import type { BrandRecord } from "@/foundation/records/workspace";
import { BrandCustomerPortalSettings } from "@/services/models/customerPortal";
import { Widgets } from "@/services/models/widgets";

// What cannot be loaded counts as empty.

/** The topics of a brand, in its language. */
export async function getAllScenarios(brand: BrandRecord | undefined, brandId: string) {
  const language = typeof brand?.language === "string" ? brand.language : undefined;
  const languages = brand && { defaultLang: language, nativeLang: language };
  return Widgets.getAllScenarios(brandId, languages).catch(() => undefined);
}

export async function getAgentFavoriteScenarios(brandId: string): Promise<string[]> {
  const settings = await BrandCustomerPortalSettings.getInfo(brandId).catch(() => undefined);
  return settings?.agentFavourites ?? [];
}

export async function getScenarioById(scenarioId: string) {
  if (!scenarioId) return "";
  const answer = await Widgets.getScenarioByScenarioId(scenarioId).catch(() => undefined);
  return answer?.data || "";
}
