#include "game/rhythmgame/notes/InteractionInfo.h"

#include "game/rhythmgame/notes/InteractionUtils.h"

namespace lumaro {

void InteractionInfo::SetupIntermediateBeatTimes(
    const config::SongTemplate* song, const config::GameConfig& gameConfig) {
  IntermediateBeatTimes.clear();
  if (InteractionType == GameInteractionType::Tap || InteractionType == GameInteractionType::Flick) return;

  IntermediateBeatsStartIndex = RoundBeatToWhole(StartBeatIndex + 1);
  if (InteractionType == GameInteractionType::SwitchHold || InteractionType == GameInteractionType::SwitchHoldFlick) {
    IntermediateBeatsEndIndex = EndBeatIndex;
    HapticBeatsEndIndex = EndBeatIndex;
    IntermediateBeatTimes = InteractionUtils::GenerateSwitchHoldIntermediateBeatScoringTimes(
        IntermediateBeatsStartIndex, IntermediateBeatsEndIndex, TimePerBeat,
        InteractionUtils::GetBeatmapHoldScoringBeatType(song, gameConfig));
    return;
  }
  bool endsWithFlick = InteractionType == GameInteractionType::HoldFlick;  // the flick has its own score
  IntermediateBeatsEndIndex = RoundBeatToWhole(endsWithFlick ? EndBeatIndex - 1 : EndBeatIndex);
  HapticBeatsEndIndex = endsWithFlick ? IntermediateBeatsEndIndex : EndBeatIndex;
  for (float beat = IntermediateBeatsStartIndex; beat <= IntermediateBeatsEndIndex; ++beat)
    IntermediateBeatTimes.push_back(TimePerBeat * beat);
}

void InteractionInfo::AddScoringTimes(std::vector<double>& times) const {
  times.push_back(StartExecuteTime);
  if (InteractionType == GameInteractionType::Tap || InteractionType == GameInteractionType::Flick) return;
  times.insert(times.end(), IntermediateBeatTimes.begin(), IntermediateBeatTimes.end());
  times.push_back(EndExecuteTime);
}

}  // namespace lumaro
