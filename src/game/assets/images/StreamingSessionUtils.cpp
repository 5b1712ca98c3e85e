#include "game/assets/images/StreamingSessionUtils.h"

#include "engine/render/Texture2D.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

float StreamingSessionUtils::GetDownloadTimeout() const {
  return gameConfig->StreamingSettings ? gameConfig->StreamingSettings->timeoutDuration : 0;
}

Task<> StreamingSessionUtils::EnsureImagesDownloaded(
    Ref<StreamableImageController> controller, std::vector<Ptr<StreamableImage>> images, bool allowTimeout) {
  if (!co_await WaitForImages(controller, images, allowTimeout))
    Logger::WarnCh("Streamable", "Timed out trying to pre-download images");
}

Task<> StreamingSessionUtils::EnsureImageDownloaded(
    Ref<StreamableImageController> controller, Ptr<StreamableImage> image, bool allowTimeout) {
  const std::vector<Ptr<StreamableImage>> images{image};
  if (!co_await WaitForImages(controller, images, allowTimeout))
    Logger::WarnCh("Streamable", "Timed out trying to pre-download image - " + image->id);
}

Task<bool> StreamingSessionUtils::WaitForImages(
    Ref<StreamableImageController> controller, std::vector<Ptr<StreamableImage>> images, bool allowTimeout) {
  auto waiting = std::make_shared<int>(0);
  for (const Ptr<StreamableImage>& image : images) {
    if (!image || controller->TestImageDownloaded(*image)) continue;
    ++*waiting;
    controller->LoadImage(image, {this, [waiting](const Ref<Texture2D>&) { --*waiting; }});
  }
  for (float waited = 0; *waiting > 0; co_await NextFrame()) {
    waited += FrameClock::Current().DeltaTime();
    if (allowTimeout && waited >= GetDownloadTimeout()) co_return false;
  }
  co_return true;
}

}  // namespace lumaro
