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

// Loads the pictures of track skins. They are either streamed or part of the asset catalogue.
class SessionTrackSkinAssetLoader final : public Object {
 public:
  using StreamableImage = imagestreaming::StreamableImage;

  // The callback can be called some frames later. It gets null if there is no such picture.
  void LoadTextureOrNull(const Ptr<StreamableImage>& image, assets::EngineAsset* asset,
                         Callback<Ref<Texture>> callback);
  void RemoveInterestInImage(const Ptr<StreamableImage>& image);  // every caller of LoadTextureOrNull must call this
  // Called while the song loads.
  Task<> EnsureSkinAssetsDownloaded(Ptr<liveopstrackskinconfig::LiveOpsTrackSkinTemplate> skin);

  // Returns a sprite with the whole texture. It has the same pivot and borders as the original one.
  static Ref<Sprite> ReplaceSpriteWithTexture(const Sprite& originalSprite, const Ref<Texture>& replacingTexture);

 private:
  Inject<StreamableImageController> streamableImageController{optional};
  Inject<StreamingSessionUtils> streamingUtils{optional};
  Inject<DrovikAssetLoader> assetLoader{optional};
};

}  // namespace lumaro
