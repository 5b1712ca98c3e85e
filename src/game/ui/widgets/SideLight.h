#pragma once
#include "engine/ui/Graphic.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

// Shows the light box of the selected song beside a page, where a wide window has room for it. It fades out towards the
// page. The picture is drawn once for each song and size, and nothing in it moves.
class SideLight final : public Graphic, public IThemed {
 public:
  void OnThemeChanged() override { DrawAgain(); }
  void OnUpdate() override;
  void OnDisabled() override;
  Ref<Texture> MainTexture() const override;
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  void DrawAgain();
  Ref<RenderTexture> picture;

 public:
  using Authored = Fields<Graphic>;
};

}  // namespace lumaro
