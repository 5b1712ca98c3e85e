#pragma once
#include "game/assets/images/IStreamableImageController.h"
#include "logic/song/GameSetup.h"

namespace lumaro {

// The picture on the notes of a live event. It is loaded while the song loads, and gone with it.
class TileIconFactory final : public Object, public IDiDestroyedHandler {
 public:
  Task<> PreLoadEventTileIcon();  // waits only so long: one that comes late is shown from then on
  bool IsTileIconLoaded() const { return loaded; }
  Ref<Sprite> GetTileIconSprite() const;  // none: the event has no icon, or it could not be had
  void OnDiDestroyed() override;

 private:
  void OnStreamingImageLoaded(const Ref<Texture2D>& texture);

  Inject<logic::GameSetup> gameSetup;
  Inject<config::GameConfig> gameConfig;
  Inject<IStreamableImageController> streamableImageController;
  Ptr<imagestreaming::StreamableImage> tileStreamableImage;
  Ref<Sprite> tileIcon;
  bool loaded = false;
};

}  // namespace lumaro
