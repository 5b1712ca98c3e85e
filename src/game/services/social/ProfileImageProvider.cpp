#include "game/services/social/ProfileImageProvider.h"

#include "core/collections/ListQueries.h"
#include "core/text/CharArray.h"
#include "core/text/CharReplacer.h"
#include "core/text/Utf16.h"
#include "engine/app/WebRequest.h"
#include "engine/render/Texture2D.h"
#include "engine/scene/EngineObject.h"
#include "game/services/social/ImageStorage.h"
#include "game/services/social/SocialPlayer.h"
#include "game/ui/images/ContextImages.h"
#include "logic/features/DeviceFilterExtensions.h"
#include "logic/features/IDeviceFilterInfoProvider.h"
#include "logic/random/VexorRandom.h"
#include "model/assets.h"
#include "model/config/common.h"
#include "model/config/cosmetics.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/imagestreaming.h"
#include "model/liveopsprofileiconconfig.h"
#include "model/vantor.model.h"
#include "model/vantor.model/cosmetics.h"

namespace lumaro {

void ProfileImageProvider::SetProfilePicture(
    DynamicContextImage& image, const SocialPlayer& player, Callback<> onLoaded) {
  DynamicContextImage::Source source;
  if (const std::string url = GetQvCustomImageUrl(player); !url.empty()) {
    source.loadFunc = {this, [this, url, key = player.QvCustomImageKey()](const Callback<Ref<EngineObject>>& show) {
                         LoadProfileURL(key, url, show);
                       }};
  } else if (!(source.streamingImage = GetStreamingImageForProfile(player))) {
    if (!gameConfig->FrontEndConfig || !gameConfig->FrontEndConfig->CallingCardConfig) return;
    source.imageAsset = gameConfig->FrontEndConfig->CallingCardConfig->EmptyProfileImage();
  }
  image.SetImage(std::move(source), std::move(onLoaded));
}

Ptr<imagestreaming::StreamableImage> ProfileImageProvider::GetStreamingImageForProfile(
    const SocialPlayer& player) const {
  const LiveOpsProfileIconTemplate* chosen = player.Visuals() ? player.Visuals()->profileIcon() : nullptr;
  if (chosen && chosen->icon) return chosen->icon;
  const auto& settings = liveOpsProfileIconConfig->ProfileIconSettings;
  if (!settings) return nullptr;
  logic::VexorRandom random(StringHash32(player.Clide));
  const LiveOpsProfileIconTemplate* drawn = PickOne(settings->startingProfileIcons(), random);
  return drawn ? drawn->icon : nullptr;
}

std::string ProfileImageProvider::GetQvCustomImageUrl(const SocialPlayer& player) const {
  const std::string key = player.QvCustomImageKey();
  if (!ImageStorage::IsValidId(key) || !gameConfig->Config) return {};
  const auto pattern =
      logic::DeviceFilterExtensions::FindMatch(*deviceFilterInfo, gameConfig->Config->qvProfilePicturesUrl);
  CharArray url;
  CharReplacer().Bind("imageKey", key).WriteReplacedTo(url, pattern.value_or(""));
  return url.ToString();
}

void ProfileImageProvider::LoadProfileURL(
    const std::string& imageKey, const std::string& imageUrl, Callback<Ref<EngineObject>> onLoaded) {
  if (Ref<Texture2D> kept = imageStorage->GetImage(imageKey)) return onLoaded(kept);
  auto& waiting = waitingByKey[imageKey];
  waiting.push_back(std::move(onLoaded));
  if (waiting.size() == 1) runner->StartCoroutine(Download(imageKey, imageUrl));
}

Task<> ProfileImageProvider::Download(std::string imageKey, std::string imageUrl) {
  Ref<WebRequest> request = co_await WebRequest::Send(imageUrl);
  Ref<Texture2D> picture = request->result == RequestResult::Success ? Texture2D::Read(request->body) : nullptr;
  try {
    if (picture) imageStorage->StoreImage(picture, imageKey, ImageStorage::EncodingType::Jpg_75);
    else Logger::WarnCh("comms", Concat("Failed to load profile image @ ", imageUrl));
  } catch (const std::exception& full) {
    Logger::WarnCh("File", full.what());  // the picture can still be shown
  }
  const auto waiting = waitingByKey.extract(imageKey);
  for (const auto& each : waiting.mapped()) each(picture);
}

}  // namespace lumaro
