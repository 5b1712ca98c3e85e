#pragma once
#include "engine/ui/Graphic.h"
#include "engine/ui/ICover.h"

namespace lumaro {

// Shows the key picture of the game (art/KeyScene.h). It is drawn once for each size.
class KeyPicture final : public Graphic, public ICover {
 public:
  void OnDisabled() override;
  Ref<Texture> MainTexture() const override;
  void PopulateMesh(MeshBuilder& mesh) override;
  bool IsOpaque() const override { return picture && Tint().a >= 1; }

 private:
  bool isIcon = false;
  Ref<RenderTexture> picture;

 public:
  using Authored = Fields<Graphic, &KeyPicture::isIcon>;
};

// Notes that run down the track of the key picture. The object must have the same size as the picture.
class KeyNotes final : public Graphic {
 public:
  void OnUpdate() override;
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  bool isIcon = false;
  double drawnAt = 0;

 public:
  using Authored = Fields<Graphic, &KeyNotes::isIcon>;
};

}  // namespace lumaro
