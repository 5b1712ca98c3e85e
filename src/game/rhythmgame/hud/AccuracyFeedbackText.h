#pragma once
#include "engine/ui/CanvasGroup.h"

namespace engine {
class Canvas;
}

namespace lumaro {

class LevelBars;
class SwayText;

// The text of one judgement. All texts are created before the song, so that showing one only enables it.
class AccuracyFeedbackText final : public Component {
 public:
  void Initialise(std::string_view word, Color color, float kerning, int pips, bool best);
  void SetShown(bool shown);
  void SetAlpha(float alpha) {
    if (canvasGroup) canvasGroup->SetAlpha(alpha);
  }

 private:
  Ref<SwayText> text, bonusText;
  Ref<LevelBars> pips;  // makes the judgements distinguishable without colours
  Ref<CanvasGroup> canvasGroup;
  Ref<engine::Canvas> canvas;
  float letterSpacing = 0;  // 0: uses the theme's spacing

 public:
  using Authored =
      Fields<Component, &AccuracyFeedbackText::text, &AccuracyFeedbackText::bonusText, &AccuracyFeedbackText::pips,
             &AccuracyFeedbackText::canvasGroup, &AccuracyFeedbackText::canvas>;
};

}  // namespace lumaro
