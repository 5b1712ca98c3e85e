// Reports the score of the kinds of notes that only deluxe songs have.
#include "game/rhythmgame/notes/BaseSwitchHoldInteraction.h"
#include "game/rhythmgame/notes/FlickInteraction.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/notes/NoteKind.h"
#include "game/rhythmgame/notes/ScoringData.h"
#include "model/config/gameplay.h"
#include "model/config/scoring.h"
#include "model/vantor.commands/song.h"

namespace lumaro {

// The scores are summed over all notes, but the possible scores only over notes whose logic is
// complete. A song that is left early is thus not measured against notes that were still to come.
Ptr<kestrun::vantor::commands::DeluxeInteractionScoringAnalytics> GameInteractionController::GetDeluxeScoringAnalytics()
    const {
  auto report = New<kestrun::vantor::commands::DeluxeInteractionScoringAnalytics>();
  // Without scoring data, or without an entry for APLUS, the best score is 0 and so are the
  // possible scores for starts and flicks. The possible score for beats comes from the
  // configuration and does not depend on this.
  const ScoreTypeData* best = scoringData ? scoringData->ScoreTypeDataByScoreType().Find(ScoreType::APLUS) : nullptr;
  int bestScore = best ? best->Score : 0, beatScore = gameConfig->TopOfFunnelConfig->ScoreForHoldIntermediateBeat;
  for (const Ref<Interaction>& note : interactions) {
    bool finished = note->LogicComplete();
    if (auto* flick = As<FlickInteraction>(note);
        flick && !InteractionUtils::FlickDirectionIsVerticalOrHorizontal(flick->FlickDirection())) {
      report->diagonalSwipesScore += flick->StartScore().rawPoints;
      if (finished) report->diagonalSwipesPossibleScore += bestScore;
    }
    if (auto* hold = As<BaseSwitchHoldInteraction>(note)) {
      report->switchHoldsStartScore += hold->StartScore().rawPoints;
      report->switchHoldsIntermediateBeatsScore += hold->RawIntermediateBeatsScore();
      if (finished) report->switchHoldsPossibleStartScore += bestScore;
      if (finished)
        report->switchHoldsPossibleIntermediateBeatsScore +=
            hold->CalculateMaxPossibleIntermediateBeatsScore(beatScore);
    }
    // This tests the kind of the note, not its class. A switch hold with a flick can pass both
    // this test and the one above, but nothing is counted twice because the flick has its own
    // fields.
    if (note->Info().Kind().changesLanes && note->HasFlick()) {
      report->switchHoldSwipesFlickScore += note->EndScore().rawPoints;
      if (finished) report->switchHoldSwipesPossibleFlickScore += bestScore;
    }
  }
  return report;
}

}  // namespace lumaro
