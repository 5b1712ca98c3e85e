#include "game/rhythmgame/visuals/track/SessionTrackSkinAssetLoader.h"

#include "engine/render/Sprite.h"
#include "engine/render/Texture2D.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/assets/images/StreamingSessionUtils.h"
#include "model/assets.h"
#include "model/imagestreaming.h"
#include "model/liveopstrackskinconfig.h"

namespace lumaro {

void SessionTrackSkinAssetLoader::LoadTextureOrNull(
    const Ptr<StreamableImage>& image, assets::EngineAsset* asset, Callback<Ref<Texture>> callback) {
  if (image && streamableImageController) {
    streamableImageController->LoadImage(image, {this, [callback](Ref<Texture2D> texture) { callback(texture); }});
  } else if (asset && assetLoader) {
    assetLoader->LoadAsync(
        asset, {this, [callback](ObjectLoadResult<EngineObject> loaded) { callback(As<Texture>(loaded.Object)); }});
  } else {
    callback(nullptr);
  }
}

void SessionTrackSkinAssetLoader::RemoveInterestInImage(const Ptr<StreamableImage>& image) {
  if (image && streamableImageController) streamableImageController->RemoveInterestInImage(image);
}

Task<> SessionTrackSkinAssetLoader::EnsureSkinAssetsDownloaded(
    Ptr<liveopstrackskinconfig::LiveOpsTrackSkinTemplate> skin) {
  if (!streamingUtils || !streamableImageController) co_return;
  co_await streamingUtils->EnsureImagesDownloaded(
      streamableImageController.get(),
      {skin->laneImage, skin->bottomBgImage, skin->IconImage, skin->perfectIndentImage, skin->perfectLineImage,
       skin->tapZoneImage, skin->topBgImage, skin->topCircleImage},
      /*allowTimeout=*/true);
}

Ref<Sprite> SessionTrackSkinAssetLoader::ReplaceSpriteWithTexture(
    const Sprite& originalSprite, const Ref<Texture>& texture) {
  const Rect whole{0, 0, static_cast<float>(texture->Width()), static_cast<float>(texture->Height())};
  return Sprite::Create(texture, whole, originalSprite.pivot, originalSprite.pixelsPerUnit, originalSprite.border);
}

}  // namespace lumaro
