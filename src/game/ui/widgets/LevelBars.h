#pragma once
#include "engine/ui/Graphic.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

// Shows a difficulty with one to three rising bars. It can also show a judgement with up to four equal bars, or with a
// cross for a miss.
class LevelBars final : public Graphic {
 public:
  void SetLevel(int level);
  bool ShowsDifficulty() const { return rising; }
  void SetInk(Ink ink);
  Ref<Texture> MainTexture() const override;
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  int level = 0, count = 3;
  bool rising = true;
  Ink ink = Ink::Chalk;

 public:
  using Authored = Fields<Graphic, &LevelBars::level, &LevelBars::count, &LevelBars::rising, &LevelBars::ink>;
};

}  // namespace lumaro
