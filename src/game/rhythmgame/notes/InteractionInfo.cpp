/*
 * Works out when a held note gives points between its start and end, and lists the times when a
 * note must be ticked. The note's type, beats and times must be filled in first.
 */
#include "game/rhythmgame/notes/InteractionInfo.h"

#include "game/rhythmgame/notes/InteractionUtils.h"
#include "game/rhythmgame/notes/NoteKind.h"

namespace lumaro {

const NoteKind& InteractionInfo::Kind() const { return NoteKind::Of(InteractionType); }

void InteractionInfo::SetupIntermediateBeatTimes(
    const config::SongTemplate* song, const config::GameConfig& gameConfig) {
  IntermediateBeatTimes.clear();
  const NoteKind& kind = Kind();
  if (!kind.isHeld) return;

  IntermediateBeatsStartIndex = RoundBeatToWhole(StartBeatIndex + 1);
  if (kind.changesLanes) {
    IntermediateBeatsEndIndex = EndBeatIndex;
    HapticBeatsEndIndex = EndBeatIndex;
    IntermediateBeatTimes = InteractionUtils::GenerateSwitchHoldIntermediateBeatScoringTimes(
        IntermediateBeatsStartIndex, IntermediateBeatsEndIndex, TimePerBeat,
        InteractionUtils::GetBeatmapHoldScoringBeatType(song, gameConfig));
    return;
  }
  // The flick has its own score.
  IntermediateBeatsEndIndex = RoundBeatToWhole(kind.hasFlick ? EndBeatIndex - 1 : EndBeatIndex);
  // A hold that stays on its lane from beat 4 to 8 scores on 5 to 8, or 5 to 7 with a flick. From
  // 4 to 4.5, the first index 5 is above the last index 4, so the list stays empty.
  HapticBeatsEndIndex = kind.hasFlick ? IntermediateBeatsEndIndex : EndBeatIndex;
  for (float beat = IntermediateBeatsStartIndex; beat <= IntermediateBeatsEndIndex; ++beat)
    IntermediateBeatTimes.push_back(TimePerBeat * beat);
}

void InteractionInfo::AddScoringTimes(std::vector<double>& times) const {
  times.push_back(StartExecuteTime);
  if (!Kind().isHeld) return;
  // A hold that ends on a scoring beat adds the same time twice.
  times.insert(times.end(), IntermediateBeatTimes.begin(), IntermediateBeatTimes.end());
  times.push_back(EndExecuteTime);
}

}  // namespace lumaro
