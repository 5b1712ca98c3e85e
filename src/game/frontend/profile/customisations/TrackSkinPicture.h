#pragma once
#include "engine/ui/Graphic.h"
#include "game/services/social/SocialNames.h"
#include "model/assets.fwd.h"
#include "model/imagestreaming.fwd.h"
#include "model/liveopstrackskinconfig.fwd.h"

namespace lumaro {

class SessionTrackSkinAssetLoader;

// Draws the lanes of a track skin in perspective, as in a song.
class TrackSkinPicture final : public Graphic {
 public:
  void Setup(const LiveOpsTrackSkinTemplate& skin);     // the default skin has no picture, so another one is used
  void ShowIcon(const LiveOpsTrackSkinTemplate& skin);  // draws the skin's icon without perspective, if there is one

  Ref<Texture> MainTexture() const override { return picture; }
  void PopulateMesh(MeshBuilder& mesh) override;
  void OnDestroyed() override;

 private:
  void Load(const Ptr<imagestreaming::StreamableImage>& image, assets::EngineAsset* asset);

  Inject<SessionTrackSkinAssetLoader> skinAssetLoader;
  Inject<liveopstrackskinconfig::LiveOpsTrackSkinConfig> skins;

  float farWidth = 0.36f;  // the width at the far end, as a share of the near end's width

  Ptr<imagestreaming::StreamableImage> streamed;
  Ref<Texture> picture;
  bool isFlat = false;
  int loads = 0;  // identifies the latest load: results of earlier loads are ignored

 public:
  using Authored = Fields<Graphic, &TrackSkinPicture::farWidth>;
};

}  // namespace lumaro
