#pragma once
#include "game/ui/widgets/Gauge.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

// A progress bar. It can have milestones, which light up when the bar reaches them.
class ProgressBar final : public Gauge {
 public:
  void SetInk(Ink ink);
  void SetMilestones(std::vector<float> shares);
  Ref<Texture> MainTexture() const override;
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  std::vector<float> milestones;
  Ink ink = Ink::Lamp;  // only Lamp is drawn with a gradient

 public:
  using Authored = Fields<Gauge, &ProgressBar::milestones, &ProgressBar::ink>;
};

}  // namespace lumaro
