#pragma once
#include "engine/ui/Graphic.h"
#include "game/ui/theme/Theme.h"

namespace lumaro {

// The selected song's box of light behind a screen. It is drawn once for each song and size; one fades into the next.
class Backdrop final : public Graphic, public IThemed {
 public:
  enum class View { Title, Place, Moment };  // before the game has begun; where one is; what one has achieved

  void OnThemeChanged() override;
  void OnDisabled() override;
  Ref<Texture> MainTexture() const override;
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  void FadeAway(const Ref<Texture>& old);
  LightBox Seen(bool wide) const;
  View view = View::Place;
  Ref<RenderTexture> picture;

 public:
  using Authored = Fields<Graphic, &Backdrop::view>;
};

}  // namespace lumaro
