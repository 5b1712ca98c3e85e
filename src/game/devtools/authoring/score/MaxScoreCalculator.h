#pragma once
#include "game/rhythmgame/play/IntroInteractionListener.h"

namespace lumaro {

// Adds the points for each completed note to the song's score.
class MaxScoreInteractionListener final : public IntroInteractionListener {
 public:
  void TapComplete(TapInteraction& tap, double time) override;
  void FlickComplete(FlickInteraction& flick, double time) override;
  void HoldStartComplete(HoldInteraction& hold, double time) override;
  void HoldIntermediateScoringBeatComplete(HoldInteraction& hold, int beat, double) override;
  void HoldEndComplete(HoldInteraction& hold, double time) override;
  void HoldFlickStartComplete(HoldFlickInteraction& hold, double time) override;
  void HoldFlickIntermediateScoringBeatComplete(HoldFlickInteraction& hold, int beat, double) override;
  void HoldFlickEndFlickComplete(HoldFlickInteraction& hold, double time) override;
  void SwitchHoldStartComplete(SwitchHoldInteraction& hold, double time, ScoreType type) override;
  void SwitchHoldIntermediateScoringBeatComplete(
      SwitchHoldInteraction& hold, int beat, double, ScoreType type) override;
  void SwitchHoldEndComplete(SwitchHoldInteraction& hold, double time) override;
  void SwitchHoldFlickStartComplete(SwitchHoldFlickInteraction& hold, double time, ScoreType type) override;
  void SwitchHoldFlickIntermediateScoringBeatComplete(
      SwitchHoldFlickInteraction& hold, int beat, double, ScoreType type) override;
  void SwitchHoldFlickEndFlickComplete(SwitchHoldFlickInteraction& hold, double time) override;
  void CollectableCollected(const CollectableCollectionData& collectable) override;

 private:
  Inject<GameScoring> gameScoring;
};

// Calculates the highest possible score of a beatmap. It completes every note at the perfect time, in the order of the
// song.
//   song->Create<MaxScoreCalculator>()->Calculate()
// `song` is the container of a song whose notes already exist.
class MaxScoreCalculator final : public Object {
 public:
  int Calculate();  // resets the song's score; afterwards that score is the highest one

  void OnInjected() override;

 private:
  Inject<DiContainer> container;
  Inject<GameInteractionController> gameInteractionController;
  Inject<GameScoring> gameScoring;
  Ref<MaxScoreInteractionListener> listener;
};

}  // namespace lumaro
