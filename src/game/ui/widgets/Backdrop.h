#pragma once
#include "engine/ui/Graphic.h"
#include "engine/ui/ICover.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

class BackdropFigure;
class VantorFeatureScaling;

// Shows the light box of the selected song behind a screen. The picture is drawn once for each song and size. A new
// picture fades in. Its figure moves a little, except on weak devices.
class Backdrop final : public Graphic, public ICover, public IThemed {
 public:
  // Title: the title screen, Place: normal screens, Moment: results and rewards.
  enum class View { Title, Place, Moment };

  void OnThemeChanged() override;
  void OnStarted() override;
  void OnUpdate() override;
  void OnDisabled() override;
  Ref<Texture> MainTexture() const override;
  void PopulateMesh(MeshBuilder& mesh) override;
  bool IsOpaque() const override { return picture && Tint().a >= 1; }

 private:
  void AddFigure();
  void FadeAway();
  LightBox Seen(Vec2 size) const;
  View view = View::Place;
  Ref<RenderTexture> picture;  // without the figure
  Ref<BackdropFigure> figure;
  Inject<VantorFeatureScaling> scaling{optional};

 public:
  using Authored = Fields<Graphic, &Backdrop::view>;
};

}  // namespace lumaro
