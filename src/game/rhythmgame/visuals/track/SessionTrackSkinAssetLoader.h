#pragma once
#include "data/Ptr.h"
#include "engine/EngineClasses.h"
#include "model/assets.fwd.h"
#include "model/imagestreaming.fwd.h"
#include "model/liveopstrackskinconfig.fwd.h"

namespace lumaro {

class DrovikAssetLoader;
class StreamableImageController;
class StreamingSessionUtils;

// Fetches the pictures of track skins. Each may be streamed or come from the asset catalogue.
class SessionTrackSkinAssetLoader final : public Object {
 public:
  using StreamableImage = imagestreaming::StreamableImage;

  // The answer may come frames later, and is none where there is no such picture.
  void LoadTextureOrNull(const Ptr<StreamableImage>& image, assets::EngineAsset* asset,
                         Callback<Ref<Texture>> callback);
  void RemoveInterestInImage(const Ptr<StreamableImage>& image);  // by everybody who has loaded it
  // while the song loads
  Task<> EnsureSkinAssetsDownloaded(Ptr<liveopstrackskinconfig::LiveOpsTrackSkinTemplate> skin);

  // All of the texture, hung and sliced like the sprite that it replaces.
  static Ref<Sprite> ReplaceSpriteWithTexture(const Sprite& originalSprite, const Ref<Texture>& replacingTexture);

 private:
  Inject<StreamableImageController> streamableImageController{optional};
  Inject<StreamingSessionUtils> streamingUtils{optional};
  Inject<DrovikAssetLoader> assetLoader{optional};
};

}  // namespace lumaro
