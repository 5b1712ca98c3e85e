#pragma once
#include "engine/ui/Graphic.h"
#include "game/ui/theme/Theme.h"

namespace lumaro {

// How far something has come. Milestones are discs on it, lit once they are reached.
class ProgressBar final : public Graphic {
 public:
  float Value() const { return value; }
  void SetValue(float share);  // 0 to 1
  void MoveTo(float share);    // in a moment
  void SetInk(Ink ink);
  void SetMilestones(std::vector<float> shares);
  Ref<Texture> MainTexture() const override;
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  float value = 0;
  std::vector<float> milestones;
  Ink ink = Ink::Lamp;  // any other is drawn plain

 public:
  using Authored = Fields<Graphic, &ProgressBar::value, &ProgressBar::milestones, &ProgressBar::ink>;
};

}  // namespace lumaro
