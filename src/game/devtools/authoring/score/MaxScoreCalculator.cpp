/*
 * Finds the highest score by simulating a perfect run: PerfectPlay turns the notes into timed
 * events, and Calculate feeds them to the song's own GameScoring.
 */
#include "game/devtools/authoring/score/MaxScoreCalculator.h"

#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/notes/NoteKind.h"
#include "game/rhythmgame/scoring/GameScoring.h"

namespace lumaro {

static std::vector<NoteEvent> PerfectPlay(const std::vector<Ref<Interaction>>& notes) {
  constexpr ScoreType kBest = ScoreType::APLUS;
  std::vector<NoteEvent> events;
  for (const Ref<Interaction>& note : notes) {
    const InteractionInfo& info = note->Info();
    events.push_back({note, NoteMoment::Start, info.StartExecuteTime, /*beat=*/0, kBest});
    // A note that is not held has only its Start event. A held note with two beat times gives
    // four: Start, Beat 0, Beat 1 and End.
    if (!info.Kind().isHeld) continue;
    for (int beat = 0; beat < static_cast<int>(info.IntermediateBeatTimes.size()); ++beat)
      events.push_back({note, NoteMoment::Beat, info.IntermediateBeatTimes[beat], beat, kBest});
    events.push_back({note, NoteMoment::End, info.EndExecuteTime});
  }
  // Events were added note by note, but a held note can last beyond the start of the next one. The
  // stable sort keeps the added order for equal times.
  SortStable(events, [](const NoteEvent& a, const NoteEvent& b) {
    return a.songTime < b.songTime ? -1 : a.songTime > b.songTime;
  });
  return events;
}

int MaxScoreCalculator::Calculate() {
  gameScoring->ResetScore();
  for (const NoteEvent& event : PerfectPlay(gameInteractionController->Interactions())) {
    if (event.moment == NoteMoment::Beat) gameScoring->ScoreBeat(event);
    else gameScoring->Judge(event);
    // A held note passes here several times, so its star counts only at the moment that completes
    // it.
    if (event.note->IsCheckpoint() && event.note->Info().Kind().IsCompleteAt(event.moment))
      gameScoring->StarCollected(event.note->StarIndex());
  }
  return gameScoring->TotalScore();
}

}  // namespace lumaro
