#pragma once
#include "game/rhythmgame/notes/NoteKind.h"
#include "game/rhythmgame/scoring/ScoreInteractionResult.h"

namespace lumaro {

class FailState;
class GameInteractionData;
struct GameBehaviourOptions;
class HapticFeedbackController;
class IRhythmGameHUD;
class IRhythmGameScreens;
class LaneFeedback;
class RhythmGameTotaliserEventTilesSystem;
class StreakVisuals;
class TouchDiagnostics;

// Judges all notes of a song. It calculates the score and updates the sounds, lanes, texts, haptics, streak and HUD. It
// reports misses to the FailState.
class InteractionJudge final : public Object, public IInteractionListener {
 public:
  void OnNoteEvent(const NoteEvent& event) override;
  void CollectableCollected(const CollectableCollectionData& collectionData) override;
  void CollectableMissed(const CollectableCollectionData& collectionData) override;

 private:
  void Judge(NoteEvent event);
  void Missed(const NoteEvent& event);
  void PlaySound(InteractionSoundPlayer::SoundType sound, float timeFromPerfect);
  void ShowOnLanes(const NoteEvent& event, NoteKind::LaneLight light);
  void ShowWords(const ScoreInteractionResult& result, ScoreType scoreType);
  void StarReached(const CollectableCollectionData& star);

  Inject<config::GameConfig> gameConfig;
  Inject<GameController> gameController;
  Inject<GameInteractionData> gameInteractionData;
  Inject<GameScoring> gameScoring;
  Inject<FailState> failState;
  Inject<GameBehaviourOptions> gameBehaviourOptions;
  Inject<LaneFeedback> lanes;
  Inject<StreakVisuals> streakVisuals;
  Inject<InteractionSoundPlayer> interactionSoundPlayer;
  Inject<HapticFeedbackController> haptics;
  Inject<TouchDiagnostics> touchDiagnostics;
  Inject<IRhythmGameHUD> rhythmGameHUD;
  Inject<IRhythmGameScreens> screens;
  Inject<RhythmGameTotaliserEventTilesSystem> totaliserEventTilesSystem{optional};
};

}  // namespace lumaro
