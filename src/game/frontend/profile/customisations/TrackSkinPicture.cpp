#include "game/frontend/profile/customisations/TrackSkinPicture.h"

#include "core/math/Color.h"
#include "core/math/Rect.h"
#include "engine/render/MeshBuilder.h"
#include "engine/render/Texture.h"
#include "game/rhythmgame/visuals/track/SessionTrackSkinAssetLoader.h"
#include "model/assets.h"
#include "model/imagestreaming.h"
#include "model/liveopstrackskinconfig.h"

namespace lumaro {

void TrackSkinPicture::Setup(const LiveOpsTrackSkinTemplate& skin) {
  const auto& settings = skins->TrackSkinSettings;
  const bool hasStandIn = settings && settings->defaultSkin_id == skin.id && settings->defaultPreviewSkin();
  const LiveOpsTrackSkinTemplate& shown = hasStandIn ? *settings->defaultPreviewSkin() : skin;
  isFlat = false;
  Load(shown.laneImage, shown.laneTexture());
}

void TrackSkinPicture::ShowIcon(const LiveOpsTrackSkinTemplate& skin) {
  if (!skin.IconImage && !skin.IconTexture()) return Setup(skin);
  isFlat = true;
  Load(skin.IconImage, skin.IconTexture());
}

void TrackSkinPicture::Load(const Ptr<imagestreaming::StreamableImage>& image, assets::EngineAsset* asset) {
  if (streamed) skinAssetLoader->RemoveInterestInImage(streamed);
  streamed = image;
  picture = nullptr;
  MarkAllDirty();
  skinAssetLoader->LoadTextureOrNull(
      image, asset, {this, [this, load = ++loads](const Ref<Texture>& loaded) {
                       if (load != loads) return;
                       picture = loaded;
                       MarkAllDirty();
                     }});
}

void TrackSkinPicture::OnDestroyed() {
  if (streamed && skinAssetLoader) skinAssetLoader->RemoveInterestInImage(streamed);
  Graphic::OnDestroyed();
}

// The image is split into many small pieces, because each piece is drawn without perspective.
void TrackSkinPicture::PopulateMesh(MeshBuilder& mesh) {
  if (!picture) return;
  constexpr int kRows = 24, kColumns = 12;
  const core::Rect rect = Area().Rect();
  for (int row = 0; row <= kRows; ++row) {
    const float along = static_cast<float>(row) / kRows;
    const float width = isFlat ? 1 : 1 / (1 + along * (1 / farWidth - 1));
    const float up = isFlat ? along : (1 - width) / (1 - farWidth);
    Color tint = Tint();
    if (!isFlat) tint.a *= std::min(1.0f, (1 - up) * 6);
    for (int column = 0; column <= kColumns; ++column) {
      const float across = static_cast<float>(column) / kColumns;
      const int corner = static_cast<int>(mesh.vertices.size());
      mesh.AddVertex({rect.x + rect.width * (0.5f + (across - 0.5f) * width), rect.y + rect.height * up, 0}, tint,
                     {across, along});
      if (row == 0 || column == 0) continue;
      mesh.AddTriangle(corner - kColumns - 2, corner - 1, corner);
      mesh.AddTriangle(corner, corner - kColumns - 1, corner - kColumns - 2);
    }
  }
}

}  // namespace lumaro
