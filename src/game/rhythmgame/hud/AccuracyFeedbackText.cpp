#include "game/rhythmgame/hud/AccuracyFeedbackText.h"

#include "engine/ui/Canvas.h"
#include "game/app/GameObjectUtils.h"
#include "game/text/SwayText.h"
#include "game/ui/widgets/LevelBars.h"

namespace lumaro {

void AccuracyFeedbackText::Initialise(std::string_view word, Color color, float kerning, int numPips, bool best) {
  text->SetText(word);
  text->SetTint(color);
  letterSpacing = kerning;
  if (bonusText) {
    bonusText->SetTint(color);
    bonusText->Owner()->SetActive(best);
  }
  if (pips) {
    pips->Owner()->SetActive(numPips > 0);
    pips->SetLevel(numPips);
    pips->SetTint(color);
  }
  SetAlpha(1);
  SetShown(false);
}

void AccuracyFeedbackText::SetShown(bool shown) {
  if (canvas) canvas->SetEnabled(shown);
  else Owner()->SetActive(shown);
  if (!shown || letterSpacing == 0) return;
  // When the label is enabled, the theme resets its letter spacing.
  Label::Setting lines = text->Lines();
  lines.letterSpacing = letterSpacing;
  text->SetLines(lines);
}

}  // namespace lumaro
