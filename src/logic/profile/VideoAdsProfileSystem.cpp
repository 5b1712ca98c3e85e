#include "logic/profile/VideoAdsProfileSystem.h"

#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/requirements/Requirements.h"
#include "logic/utilities/UserDebugData.h"
#include "model/config/game.h"

namespace lumaro::logic {

bool VideoAdsProfileSystem::MatchesABGroup(const Picker& picker) const {
  const auto* settings = gameConfig->VideoAdsSettings.get();
  return picker.abGroup.empty() || (settings && picker.abGroup == settings->VideoAdsProfilePickerActiveABGroup);
}

VideoAdsProfileSystem::ValidateVideoAdsProfilePickerResult VideoAdsProfileSystem::ValidatePicker(const Picker* picker) {
  using enum ValidateVideoAdsProfilePickerResult::ResultType;
  if (!picker) return {FailNullPicker, picker, "Null VideoAdsProfilePickerTemplate"};
  if (!picker->profile()) return {FailNullProfile, picker, "Null VideoAdsProfileTemplate reference"};
  if (!picker->enabled) return {FailNotEnabled, picker, "Not Enabled"};
  if (!MatchesABGroup(*picker)) return {FailABGroup, picker, "Incorrect AB Group"};
  if (requirements->IsRequirementsMet(picker->requirement.get())) return {CanUse, picker, ""};
  const std::string why = requirements->GetRequirementString(picker->requirement.get());
  return {FailRequirements, picker, why.empty() ? "Requirement Failure" : why};
}

std::vector<VideoAdsProfileSystem::Picker*> VideoAdsProfileSystem::SortedVideoAdsProfilePickers() const {
  std::vector<Picker*> pickers;
  for (Picker& picker : gameConfig->VideoAdsProfilePickers) pickers.push_back(&picker);
  SortStable(pickers, [](const Picker* a, const Picker* b) { return b->priority <=> a->priority; });
  return pickers;
}

VideoAdsProfileSystem::DetermineVideoAdsProfileResult VideoAdsProfileSystem::DetermineVideoAdsProfile() {
  if (auto* chosen = gameConfig->GetVideoAdsProfileById(debugData->AdProfileOverride())) return {chosen, nullptr};
  for (Picker* picker : SortedVideoAdsProfilePickers())
    if (ValidatePicker(picker).Success()) return {picker->profile(), picker};
  return {};
}

void VideoAdsProfileSystem::Cmd_UpdateVideoAdsProfileIfNecessary() {
  DetermineVideoAdsProfileResult found = DetermineVideoAdsProfile();
  if (found.Profile != ads->ActiveVideoAdsProfile()) Cmd_SetVideoAdsProfile(found);
}

void VideoAdsProfileSystem::Cmd_SetVideoAdsProfile(const DetermineVideoAdsProfileResult& chosen) {
  events->Dispatch(VideoAdsProfileUpdatedEvent{ads->ActiveVideoAdsProfile(), chosen.Profile, chosen.Picker});
  ads->Data().set_ActiveVideoAdsProfile(chosen.Profile);
}

}  // namespace lumaro::logic
