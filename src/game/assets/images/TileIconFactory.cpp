#include "game/assets/images/TileIconFactory.h"

#include "engine/render/Sprite.h"
#include "engine/render/Texture2D.h"
#include "logic/platform/ErrorCodes.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/imagestreaming.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

Task<> TileIconFactory::PreLoadEventTileIcon() {
  if (tileIcon) {
    Logger::Error(logic::ErrorCodes::LoadedTileIconTwiceWhenAlreadyLoaded,
                  "Trying to load streaming image but already have an icon loaded.");
    co_return;
  }
  const auto* event = As<liveopseventconfig::LiveOpsTotaliserEventTemplate>(gameSetup->AssociatedLiveOpsEvent);
  tileStreamableImage = event ? event->tileIcon : nullptr;
  if (!tileStreamableImage) {
    loaded = true;
    co_return;
  }
  streamableImageController->LoadImage(tileStreamableImage, {this, &TileIconFactory::OnStreamingImageLoaded});
  const auto& settings = gameConfig->LiveOpsTotaliserEventSettings;
  const double end = FrameClock::Current().Time() + (settings ? settings->tileIconLoadingTimeoutSecs : 0);
  while (!loaded && FrameClock::Current().Time() < end) co_await NextFrame();
}

void TileIconFactory::OnStreamingImageLoaded(const Ref<Texture2D>& texture) {
  if (texture)
    tileIcon =
        Sprite::Create(texture, {0, 0, static_cast<float>(texture->Width()), static_cast<float>(texture->Height())});
  loaded = true;
}

Ref<Sprite> TileIconFactory::GetTileIconSprite() const {
  if (!loaded) Logger::Warn("Trying to get the tile icon and it hasn't loaded yet.");
  return tileIcon;
}

void TileIconFactory::OnDiDestroyed() {
  if (tileStreamableImage)
    streamableImageController->RemoveInterestInImage(
        std::exchange(tileStreamableImage, nullptr), {this, &TileIconFactory::OnStreamingImageLoaded});
  tileIcon = nullptr;
  loaded = false;
}

}  // namespace lumaro
