#pragma once
#include "game/assets/images/IStreamableImageController.h"
#include "logic/song/GameSetup.h"

namespace lumaro {

// Loads the picture that a live event shows on notes. It is loaded with the song and destroyed with it.
class TileIconFactory final : public Object, public IDiDestroyedHandler {
 public:
  Task<> PreLoadEventTileIcon();  // has a time limit; if the picture arrives later, it is shown from then on
  bool IsTileIconLoaded() const { return loaded; }
  Ref<Sprite> GetTileIconSprite() const;  // null when the event has no picture or it could not be loaded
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
