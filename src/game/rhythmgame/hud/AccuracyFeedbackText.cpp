#include "game/rhythmgame/hud/AccuracyFeedbackText.h"

#include "engine/ui/Canvas.h"
#include "game/app/GameObjectUtils.h"
#include "game/text/SwayText.h"
#include "game/ui/theme/LevelBars.h"

namespace lumaro {

void AccuracyFeedbackText::Initialise(std::string_view word, Color color, int numPips, bool best) {
  text->SetText(word);
  text->SetTint(color);
  if (bonusText) {
    bonusText->SetTint(color);
    bonusText->Owner()->SetActive(best);
  }
  if (pips) {
    pips->SetLevel(numPips);
    pips->SetTint(color);
  }
  SetAlpha(1);
  SetShown(false);
}

void AccuracyFeedbackText::SetShown(bool shown) {
  if (canvas) canvas->SetEnabled(shown);
  else Owner()->SetActive(shown);
}

void AccuracyFeedbackText::SetStreakCount(int streakCount) {
  if (!streakCountText) return;
  streakCountText->Owner()->SetActive(streakCount > 1);
  streakCountText->SetLoc(streakCount);
}

}  // namespace lumaro
