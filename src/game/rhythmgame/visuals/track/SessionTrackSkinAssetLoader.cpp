#include "game/rhythmgame/visuals/track/SessionTrackSkinAssetLoader.h"

#include "engine/render/Sprite.h"
#include "engine/render/Texture2D.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/ui/IStreamableImageController.h"
#include "model/assets.h"
#include "model/imagestreaming.h"

namespace lumaro {

void SessionTrackSkinAssetLoader::LoadTextureOrNull(const Ptr<StreamableImage>& image, assets::EngineAsset* asset, Callback<Ref<Texture>> callback) {
  if (image && streamableImageController) {
    streamableImageController->LoadImage(image, {this, [callback](Ref<Texture2D> texture) { callback(texture); }});
  } else if (asset && assetLoader) {
    assetLoader->LoadAsync(asset, {this, [callback](ObjectLoadResult<EngineObject> loaded) { callback(As<Texture>(loaded.Object)); }});
  } else {
    callback(nullptr);
  }
}

void SessionTrackSkinAssetLoader::RemoveInterestInImage(const Ptr<StreamableImage>& image) {
  if (image && streamableImageController) streamableImageController->RemoveInterestInImage(image);
}

Ref<Sprite> SessionTrackSkinAssetLoader::ReplaceSpriteWithTexture(const Sprite& originalSprite, const Ref<Texture>& texture) {
  const Rect whole{0, 0, static_cast<float>(texture->Width()), static_cast<float>(texture->Height())};
  return Sprite::Create(texture, whole, originalSprite.pivot, originalSprite.pixelsPerUnit, originalSprite.border);
}

}  // namespace lumaro
