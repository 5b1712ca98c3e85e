#pragma once
#include "engine/ui/Graphic.h"
#include "game/ui/theme/Theme.h"

namespace lumaro {

// A progress bar. It can have milestones, which light up when the bar reaches them.
class ProgressBar final : public Graphic {
 public:
  float Value() const { return value; }
  void SetValue(float share);  // 0 to 1
  void MoveTo(float share);    // the same with an animation
  void SetInk(Ink ink);
  void SetMilestones(std::vector<float> shares);
  Ref<Texture> MainTexture() const override;
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  float value = 0;
  std::vector<float> milestones;
  Ink ink = Ink::Lamp;  // only Lamp is drawn with a gradient

 public:
  using Authored = Fields<Graphic, &ProgressBar::value, &ProgressBar::milestones, &ProgressBar::ink>;
};

}  // namespace lumaro
