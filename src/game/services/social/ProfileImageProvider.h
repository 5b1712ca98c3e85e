#pragma once
#include "engine/scene/EngineObject.h"
#include "game/services/social/SocialNames.h"
#include "model/imagestreaming.fwd.h"
#include "model/liveopsprofileiconconfig.fwd.h"

namespace lumaro::logic {
class IDeviceFilterInfoProvider;
}  // namespace lumaro::logic

namespace lumaro {

class DynamicContextImage;
class ImageStorage;
class SocialPlayer;

// Finds the picture of a player: an uploaded one, or else the selected icon, or else one of the icons that all players
// start with. For the same player, it is always the same icon.
class ProfileImageProvider final : public Object {
 public:
  void SetProfilePicture(DynamicContextImage& image, const SocialPlayer& player, Callback<> onLoaded = {});
  Ptr<imagestreaming::StreamableImage> GetStreamingImageForProfile(const SocialPlayer& player) const;
  // Empty if there is none, or if this device does not show them.
  std::string GetQvCustomImageUrl(const SocialPlayer& player) const;
  // Loads the picture from the device, or else downloads it. Several requests share one download. The callback receives
  // null if it fails.
  void LoadProfileURL(const std::string& imageKey, const std::string& imageUrl, Callback<Ref<EngineObject>> onLoaded);

 private:
  Task<> Download(std::string imageKey, std::string imageUrl);

  Inject<ICoroutineRunner> runner;
  Inject<ImageStorage> imageStorage;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::IDeviceFilterInfoProvider> deviceFilterInfo;
  Inject<liveopsprofileiconconfig::LiveOpsProfileIconConfig> liveOpsProfileIconConfig;

  std::unordered_map<std::string, std::vector<Callback<Ref<EngineObject>>>> waitingByKey;
};

}  // namespace lumaro
