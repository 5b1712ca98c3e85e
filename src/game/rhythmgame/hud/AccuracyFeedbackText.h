#pragma once
#include "engine/ui/CanvasGroup.h"

namespace engine {
class Canvas;
}

namespace lumaro {

class LevelBars;
class SwayText;

// One word of a judgement. All of them are made before the song; showing one only switches it on.
class AccuracyFeedbackText final : public Component {
 public:
  void Initialise(std::string_view word, Color color, float kerning, int pips, bool best);
  void SetShown(bool shown);
  void SetAlpha(float alpha) {
    if (canvasGroup) canvasGroup->SetAlpha(alpha);
  }

 private:
  Ref<SwayText> text, bonusText;
  Ref<LevelBars> pips;  // so that it can be told without colour
  Ref<CanvasGroup> canvasGroup;
  Ref<engine::Canvas> canvas;
  float letterSpacing = 0;  // 0: the theme's

 public:
  using Authored =
      Fields<Component, &AccuracyFeedbackText::text, &AccuracyFeedbackText::bonusText, &AccuracyFeedbackText::pips,
             &AccuracyFeedbackText::canvasGroup, &AccuracyFeedbackText::canvas>;
};

}  // namespace lumaro
