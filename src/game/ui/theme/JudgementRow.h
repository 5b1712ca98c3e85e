#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class LevelBars;
class ProgressBar;
class Words;

// How many notes were hit how well: more pips and a brighter bar for the better ones, so it is read without colours.
class JudgementRow final : public Component {
 public:
  enum class Kind { Radiant, Bright, Warm, Dim, Miss };
  void Show(Kind kind, int count, int ofAll);
  void OnAuthored() override { Apply(); }
  void OnCreated() override { Apply(); }

 private:
  void Apply();
  Kind kind = Kind::Radiant;
  int count = 0, ofAll = 1;
  Ref<LevelBars> pips;
  Ref<ProgressBar> bar;
  Ref<Label> number;

 public:
  using Authored = Fields<Component, &JudgementRow::kind, &JudgementRow::count, &JudgementRow::ofAll,
                          &JudgementRow::pips, &JudgementRow::bar, &JudgementRow::number>;
};

}  // namespace lumaro
