#pragma once
#include "game/rhythmgame/feedback/InteractionSoundPlayer.h"
#include "game/rhythmgame/play/IntroInteractionListener.h"
#include "game/rhythmgame/scoring/ScoreInteractionResult.h"

namespace lumaro {

class BaseSwitchHoldInteraction;
class FailState;
class GameInteractionData;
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
  void TapComplete(TapInteraction& tap, double timeOfComplete) override;
  void TapFailed(TapInteraction& tap, double timeOfFail) override;

  void HoldStartComplete(HoldInteraction& hold, double timeOfStart) override;
  void HoldStartFailed(HoldInteraction& hold, double timeOfFail) override;
  void HoldIntermediateScoringBeatComplete(
      HoldInteraction& hold, int intermediateBeatIndex, double timeOfComplete) override;
  void HoldIntermediateScoringBeatFailed(HoldInteraction&, int, double) override {}
  void HoldHapticBeatComplete(HoldInteraction& hold, int hapticBeatIndex, double timeOfComplete) override;
  void HoldEndComplete(HoldInteraction& hold, double timeOfComplete) override;

  void SwitchHoldStartComplete(SwitchHoldInteraction& hold, double timeOfStart, ScoreType scoreType) override;
  void SwitchHoldUpdate(SwitchHoldInteraction& hold, double songTime) override;
  void SwitchHoldStartFailed(SwitchHoldInteraction& hold, double timeOfFail) override;
  void SwitchHoldIntermediateScoringBeatComplete(SwitchHoldInteraction& hold, int intermediateBeatIndex,
                                                 double timeOfComplete, ScoreType proximityScoreType) override;
  void SwitchHoldIntermediateScoringBeatFailed(SwitchHoldInteraction&, int, double) override {}
  void SwitchHoldHapticBeatComplete(SwitchHoldInteraction& hold, int hapticBeatIndex, double timeOfComplete) override;
  void SwitchHoldEndComplete(SwitchHoldInteraction& hold, double timeOfComplete) override;

  void FlickStart(FlickInteraction& flick, double timeOfStart) override;
  void FlickComplete(FlickInteraction& flick, double timeOfComplete) override;
  void FlickFailed(FlickInteraction& flick, double timeOfFail) override;
  void FlickFailedWithoutInteraction(FlickInteraction& flick, double timeOfFail) override;

  void HoldFlickStartComplete(HoldFlickInteraction& holdFlick, double timeOfComplete) override;
  void HoldFlickStartFailed(HoldFlickInteraction& holdFlick, double timeOfFail) override;
  void HoldFlickIntermediateScoringBeatComplete(
      HoldFlickInteraction& holdFlick, int intermediateBeatIndex, double timeOfComplete) override;
  void HoldFlickIntermediateScoringBeatFailed(HoldFlickInteraction&, int, double) override {}
  void HoldFlickHapticBeatComplete(HoldFlickInteraction& holdFlick, int hapticBeatIndex,
                                   double timeOfComplete) override;
  void HoldFlickEndFlickComplete(HoldFlickInteraction& holdFlick, double timeOfComplete) override;
  void HoldFlickEndFlickFailed(HoldFlickInteraction& holdFlick, double timeOfFail) override;
  void HoldFlickFailedWithoutInteraction(HoldFlickInteraction& holdFlick, double timeOfFail) override;

  void SwitchHoldFlickStartComplete(SwitchHoldFlickInteraction& hold, double timeOfStart, ScoreType scoreType) override;
  void SwitchHoldFlickTouchingPreFlickUpdate(SwitchHoldFlickInteraction& hold, double songTime) override;
  void SwitchHoldFlickStartFailed(SwitchHoldFlickInteraction& hold, double timeOfFail) override;
  void SwitchHoldFlickIntermediateScoringBeatComplete(SwitchHoldFlickInteraction& hold, int intermediateBeatIndex,
                                                      double timeOfComplete, ScoreType proximityScoreType) override;
  void SwitchHoldFlickIntermediateScoringBeatFailed(SwitchHoldFlickInteraction&, int, double) override {}
  void SwitchHoldFlickHapticBeatComplete(
      SwitchHoldFlickInteraction& hold, int hapticBeatIndex, double timeOfComplete) override;
  void SwitchHoldFlickEndFlickComplete(SwitchHoldFlickInteraction& hold, double timeOfComplete) override;
  void SwitchHoldFlickEndFlickFailed(SwitchHoldFlickInteraction& hold, double timeOfFail) override;

  void CollectableCollected(const CollectableCollectionData& collectionData) override;
  void CollectableMissed(const CollectableCollectionData& collectionData) override;

 private:
  using SoundType = InteractionSoundPlayer::SoundType;
  void PlaySound(SoundType sound, float timeFromPerfect);  // plays nothing for a touch with bad timing
  void ShowWords(Interaction& note, const ScoreInteractionResult& result);
  void ShowStreakAndScore(const ScoreInteractionResult& result);
  void ShowFingerOnLanes(const BaseSwitchHoldInteraction& hold, ScoreType scoreType, double songTime);
  void ShowSwitchHoldStart(BaseSwitchHoldInteraction& hold, const ScoreInteractionResult& result, double timeOfStart,
                           ScoreType scoreType);
  void Missed(Interaction& note);
  double TimeOfClosingFlick(const Interaction& note, double timeOfComplete) const;
  void StarReached(const CollectableCollectionData& star);

  Inject<config::GameConfig> gameConfig;
  Inject<GameController> gameController;
  Inject<GameInteractionData> gameInteractionData;
  Inject<GameScoring> gameScoring;
  Inject<FailState> failState;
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
