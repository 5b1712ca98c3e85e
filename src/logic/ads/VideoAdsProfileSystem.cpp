#include "logic/ads/VideoAdsProfileSystem.h"

#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/SmallSubProfiles.h"
#include "logic/requirements/Requirements.h"
#include "model/config/game.h"

namespace lumaro::logic {

std::string VideoAdsProfileSystem::WhyNot(const Picker& picker) {
  if (!picker.profile()) return "Null VideoAdsProfileTemplate reference";
  if (!picker.enabled) return "Not Enabled";
  if (!picker.abGroup.empty() &&
      (!gameConfig->VideoAdsSettings ||
       picker.abGroup != gameConfig->VideoAdsSettings->VideoAdsProfilePickerActiveABGroup))
    return "Incorrect AB Group";
  if (requirements->IsRequirementsMet(picker.requirement.get())) return "";
  std::string why = requirements->GetRequirementString(picker.requirement.get());
  return why.empty() ? "Requirement Failure" : why;
}

VideoAdsProfileSystem::DetermineVideoAdsProfileResult VideoAdsProfileSystem::DetermineVideoAdsProfile() {
  if (auto* chosen = gameConfig->GetVideoAdsProfileById(debugData->AdProfileOverride())) return {chosen, nullptr};
  std::vector<Picker*> pickers;
  for (Picker& picker : gameConfig->VideoAdsProfilePickers) pickers.push_back(&picker);
  SortStable(pickers, [](const Picker* a, const Picker* b) { return b->priority <=> a->priority; });
  for (Picker* picker : pickers)
    if (WhyNot(*picker).empty()) return {picker->profile(), picker};
  return {};
}

void VideoAdsProfileSystem::Cmd_UpdateVideoAdsProfileIfNecessary() {
  DetermineVideoAdsProfileResult found = DetermineVideoAdsProfile();
  if (found.Profile == ads->ActiveVideoAdsProfile()) return;
  events->Dispatch(VideoAdsProfileUpdatedEvent{ads->ActiveVideoAdsProfile(), found.Profile, found.Picker});
  ads->Data().set_ActiveVideoAdsProfile(found.Profile);
}

}  // namespace lumaro::logic
