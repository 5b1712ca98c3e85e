#pragma once
#include "logic/ads/UserVideoAds.h"

namespace lumaro::logic {

class IVexorEventDispatcher;
class UserDebugData;

struct VideoAdsProfileUpdatedEvent {
  Ptr<config::VideoAdsProfileTemplate> previousProfile, newProfile;
  Ptr<config::VideoAdsProfilePickerTemplate> picker;
};

// Which profile for ads a player is in: payers see other ads than newcomers. The first picker that fits decides.
class VideoAdsProfileSystem final : public Object {
 public:
  using Picker = config::VideoAdsProfilePickerTemplate;
  struct DetermineVideoAdsProfileResult {
    config::VideoAdsProfileTemplate* Profile = nullptr;
    VideoAdsProfileSystem::Picker* Picker = nullptr;  // none for one that a developer chose
  };
  DetermineVideoAdsProfileResult DetermineVideoAdsProfile();
  std::string WhyNot(const Picker& picker);  // empty: it can be used
  void Cmd_UpdateVideoAdsProfileIfNecessary();

 private:
  Inject<GameConfig> gameConfig;
  Inject<IVexorEventDispatcher> events;
  Inject<Requirements> requirements;
  Inject<UserDebugData> debugData;
  Inject<UserVideoAds> ads;
};

}  // namespace lumaro::logic
