#pragma once
#include "logic/profile/UserVideoAds.h"

namespace lumaro::logic {

class IVexorEventDispatcher;
class UserDebugData;

struct VideoAdsProfileUpdatedEvent {
  Ptr<config::VideoAdsProfileTemplate> previousProfile, newProfile;
  Ptr<config::VideoAdsProfilePickerTemplate> picker;
};

// Selects the ads profile of a player, because paying players see other ads than new ones. The first matching picker
// counts.
class VideoAdsProfileSystem final : public Object {
 public:
  using Picker = config::VideoAdsProfilePickerTemplate;
  struct DetermineVideoAdsProfileResult {
    config::VideoAdsProfileTemplate* Profile = nullptr;
    VideoAdsProfileSystem::Picker* Picker = nullptr;  // null for a profile that a developer has selected
  };
  DetermineVideoAdsProfileResult DetermineVideoAdsProfile();

  struct ValidateVideoAdsProfilePickerResult {
    enum class ResultType { CanUse, FailNullPicker, FailNullProfile, FailNotEnabled, FailABGroup, FailRequirements };
    ResultType Result = ResultType::CanUse;
    const VideoAdsProfileSystem::Picker* Picker = nullptr;
    std::string ResultText;
    bool Success() const { return Result == ResultType::CanUse; }
  };
  ValidateVideoAdsProfilePickerResult ValidatePicker(const Picker* picker);
  std::vector<Picker*> SortedVideoAdsProfilePickers() const;  // the highest priority first

  void Cmd_SetVideoAdsProfile(const DetermineVideoAdsProfileResult& chosen);
  void Cmd_UpdateVideoAdsProfileIfNecessary();

 private:
  bool MatchesABGroup(const Picker& picker) const;

  Inject<GameConfig> gameConfig;
  Inject<IVexorEventDispatcher> events;
  Inject<Requirements> requirements;
  Inject<UserDebugData> debugData;
  Inject<UserVideoAds> ads;
};

}  // namespace lumaro::logic
