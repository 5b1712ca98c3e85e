#pragma once
#include "engine/ui/RawImage.h"

namespace lumaro {

// A song's cover with rounded corners.
class Cover final : public RawImage {
 public:
  // Shows the picture. If it lights up, it starts as dark as the placeholder that was there before. Without a
  // placeholder it fades in, over what lies behind it.
  void Show(const Ref<engine::Texture>& picture, bool lightsUp);
  float Light() const { return light; }  // the share of its full brightness
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  void SetLight(float share);

  float radius = 28;
  float light = 1;
  bool fadesIn = false;         // the light changes the opacity, not the brightness
  bool keepsRightPart = false;  // a picture that is too wide loses its left part and keeps its proportions

 public:
  using Authored = Fields<RawImage, &Cover::radius, &Cover::keepsRightPart>;
};

}  // namespace lumaro
