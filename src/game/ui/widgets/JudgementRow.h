#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class LevelBars;
class ProgressBar;
class Words;

// Shows how many notes of a song got this judgement. Better judgements have more bars, so the rows can be told apart
// without colours.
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
