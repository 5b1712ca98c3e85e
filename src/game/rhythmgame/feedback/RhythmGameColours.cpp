#include "game/rhythmgame/feedback/RhythmGameColours.h"

#include "game/config/values/Colours.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/scoring.h"

namespace lumaro {

void RhythmGameColours::OnInjected() {
  const auto& settings = *gameConfig->TopOfFunnelConfig;
  bool accurate = customisations && customisations->AccuracyModeEnabled();
  for (const auto& row :
       accurate ? settings.FeedbackColoursByScoreTypePerfectAlternative : settings.FeedbackColoursByScoreType)
    if (const auto* colours = row.Colours()) {
      laneColoursByScore[row.ScoreType] = GetColorFromInt(colours->LaneFeedbackColour);
      feedbackTextColoursByScore[row.ScoreType] = GetColorFromInt(colours->FeedbackTextColour);
    }
}

Color RhythmGameColours::ColorFor(ScoreType score, const OrderedMap<ScoreType, Color>& colours) {
  const Color* color = colours.Find(score);
  return color ? *color : Color();
}

}  // namespace lumaro
