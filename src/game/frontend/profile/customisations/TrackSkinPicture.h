#pragma once
#include "engine/ui/Graphic.h"
#include "game/services/social/SocialNames.h"
#include "model/assets.fwd.h"
#include "model/imagestreaming.fwd.h"
#include "model/liveopstrackskinconfig.fwd.h"

namespace lumaro {

class SessionTrackSkinAssetLoader;

// A skin's lanes, running away into the distance as they do in a song.
class TrackSkinPicture final : public Graphic {
 public:
  void Setup(const LiveOpsTrackSkinTemplate& skin);     // the default skin has no picture: its stand-in is shown
  void ShowIcon(const LiveOpsTrackSkinTemplate& skin);  // flat, if it has one of its own

  Ref<Texture> MainTexture() const override { return picture; }
  void PopulateMesh(MeshBuilder& mesh) override;
  void OnDestroyed() override;

 private:
  void Load(const Ptr<imagestreaming::StreamableImage>& image, assets::EngineAsset* asset);

  Inject<SessionTrackSkinAssetLoader> skinAssetLoader;
  Inject<liveopstrackskinconfig::LiveOpsTrackSkinConfig> skins;

  float farWidth = 0.36f;  // as a share of the near end's

  Ptr<imagestreaming::StreamableImage> streamed;
  Ref<Texture> picture;
  bool isFlat = false;
  int loads = 0;  // only the latest counts

 public:
  using Authored = Fields<Graphic, &TrackSkinPicture::farWidth>;
};

}  // namespace lumaro
