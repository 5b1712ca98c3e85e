#include "logic/campaign/songs/LocalisedCampaignSystem.h"

#include "data/ProtoInput.h"
#include "logic/campaign/songs/StartVexorSessionChanges.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/Text.h"
#include "logic/profile/UserLocalisedCampaigns.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"

namespace lumaro::logic {

config::LocalisedCampaignTemplate* LocalisedCampaignSystem::GetCurrentCampaign() const {
  return userLocalisedCampaigns->GetCurrentCampaign();
}

config::LocalisedCampaignMapping* LocalisedCampaignSystem::GetDefaultCampaignMapping() const {
  return gameConfig->LocalisedCampaignSettings
             ? gameConfig->LocalisedCampaignSettings->DefaultCampaignMapping()
             : nullptr;
}

config::LocalisedCampaignTemplate* LocalisedCampaignSystem::GetDefaultCampaign() const {
  config::LocalisedCampaignMapping* mapping = GetDefaultCampaignMapping();
  return mapping ? mapping->Campaign() : nullptr;
}

config::LocalisedCampaignMapping* LocalisedCampaignSystem::GetLocalisedCampaignMappingForLocation(
    std::string_view locationCode, bool fallbackToDefault) const {
  config::LocalisedCampaignMapping* mapping =
      locationCode.empty() ? nullptr : gameConfig->LocalisedCampaignMappings.ById(std::string(locationCode));
  if (mapping && mapping->Campaign()) return mapping;
  return fallbackToDefault ? GetDefaultCampaignMapping() : nullptr;
}

config::LocalisedCampaignTemplate* LocalisedCampaignSystem::GetCampaignForLocation(
    std::string_view locationCode) const {
  config::LocalisedCampaignMapping* mapping =
      GetLocalisedCampaignMappingForLocation(locationCode, /*fallbackToDefault=*/false);
  return mapping ? mapping->Campaign() : GetDefaultCampaign();
}

bool LocalisedCampaignSystem::AreLocationsTheSame(
    const model::LocalisedCampaignDataTO* a, const model::LocalisedCampaignDataTO* b) {
  if (!a || !b) return a == b;
  return a->activeLocation == b->activeLocation && a->baseLocation == b->baseLocation &&
         a->localisedCampaign_id == b->localisedCampaign_id;
}

static std::string_view OrNull(const std::string& text) { return text.empty() ? "NULL" : std::string_view(text); }

VexorResult LocalisedCampaignSystem::Choose(
    std::string_view countryCode, std::string_view updatedCountryCode, model::LocalisedCampaignDataTO& next) const {
  const std::string oldBase = next.baseLocation, oldActive = next.activeLocation;

  if (!updatedCountryCode.empty()) next.baseLocation = ToLowerAscii(updatedCountryCode);
  if (next.baseLocation.empty()) next.baseLocation = ToLowerAscii(countryCode);
  if (next.baseLocation.empty()) {
    const config::LocalisedCampaignMapping* mapping = GetDefaultCampaignMapping();
    if (!mapping)
      return VexorResult::CreateFail(
          ErrorCodes::LocalisedCampaignCouldNotRetrieveBaseLocation, "No countryCode and no default campaign");
    next.baseLocation = mapping->id;
  }

  // A location without its own mapping uses the default one.
  const config::LocalisedCampaignMapping* mapping =
      GetLocalisedCampaignMappingForLocation(next.baseLocation, /*fallbackToDefault=*/true);
  if (mapping) next.activeLocation = mapping->id;
  else mapping = GetLocalisedCampaignMappingForLocation(next.activeLocation, /*fallbackToDefault=*/false);
  if (next.activeLocation.empty())
    return VexorResult::CreateFail(
        ErrorCodes::LocalisedCampaignCouldNotRetrieveActiveLocation,
        Concat("Could not map baseLocation:", OrNull(next.baseLocation), " to activeLocation"));
  if (!mapping)
    return VexorResult::CreateFail(
        ErrorCodes::LocalisedCampaignCouldNotRetrieveActiveLocation,
        Concat("Could not find campaignMapping for baseLocation:", OrNull(next.baseLocation),
               " or activelocation:", OrNull(next.activeLocation)));

  const config::LocalisedCampaignTemplate* stored = next.localisedCampaign();
  bool isRetired = stored && (stored->archived || Contains(mapping->DepricatedCampaigns_id, stored->id));
  if (stored && !isRetired && next.baseLocation == oldBase && next.activeLocation == oldActive)
    return VexorResult::CreateSuccess();
  const config::LocalisedCampaignTemplate* campaign = GetCampaignForLocation(next.activeLocation);
  if (!campaign)
    return VexorResult::CreateFail(
        ErrorCodes::LocalisedCampaignActiveLocationCampaignIsNull,
        Concat("Campaign for ActiveLocation:", next.activeLocation, " is null"));
  next.localisedCampaign_id = campaign->id;
  return VexorResult::CreateSuccess();
}

VexorResult LocalisedCampaignSystem::InitialiseLocalisedCampaign(
    std::string_view countryCode, std::string_view updatedCountryCode, StartVexorSessionChanges& sessionChanges) {
  const model::LocalisedCampaignDataTO* stored = userLocalisedCampaigns->Active();
  auto next = stored ? DeepCopy(*stored) : New<model::LocalisedCampaignDataTO>(gameConfig->Root());
  if (VexorResult chosen = Choose(countryCode, updatedCountryCode, *next); !chosen.IsSuccessful()) return chosen;
  if (AreLocationsTheSame(stored, next.get())) return VexorResult::CreateSuccess();
  if (!stored || stored->localisedCampaign_id != next->localisedCampaign_id) sessionChanges.CampaignChanged = true;
  auto before = stored ? DeepCopy(*stored) : New<model::LocalisedCampaignDataTO>(gameConfig->Root());
  events->Dispatch(LocalisedCampaignChangeEvent{before, DeepCopy(*next)});
  userLocalisedCampaigns->Cmd_SetActiveLocalisedCampaignData(next);
  return VexorResult::CreateSuccess();
}

std::string DebugString(const model::LocalisedCampaignDataTO* campaign) {
  if (!campaign) return "[NULL]";
  auto orEmpty = [](const std::string& text) { return text.empty() ? "EMPTY" : text; };
  std::string id = campaign->localisedCampaign_id.empty() ? "NULL" : campaign->localisedCampaign_id;
  if (!campaign->localisedCampaign_id.empty() && !campaign->localisedCampaign()) id += " (NULL)";
  return Concat("[BaseLocation:", orEmpty(campaign->baseLocation),
                " ActiveLocation:", orEmpty(campaign->activeLocation), " Campaign:", id, "]");
}

}  // namespace lumaro::logic
