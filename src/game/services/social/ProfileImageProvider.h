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

// Finds the picture of a player: one that the player has uploaded, else the chosen icon, else one of the icons that
// everybody starts with, always the same for one player.
class ProfileImageProvider final : public Object {
 public:
  void SetProfilePicture(DynamicContextImage& image, const SocialPlayer& player, Callback<> onLoaded = {});
  Ptr<imagestreaming::StreamableImage> GetStreamingImageForProfile(const SocialPlayer& player) const;
  std::string GetQvCustomImageUrl(const SocialPlayer& player) const;  // empty: there is none, or not for this device
  // From the device if it is there. However many ask meanwhile, it is downloaded once; none when that fails.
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
