#pragma once
#include "game/rhythmgame/play/IntroInteractionListener.h"

namespace lumaro {

// Gives points for what goes well, and ignores everything else.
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

// Finds the highest score of a beatmap: it completes every note at its perfect moment, in the order of the song.
//   song->Create<MaxScoreCalculator>()->Calculate()        in a song's container, whose notes have been made
class MaxScoreCalculator final : public Object {
 public:
  int Calculate();  // the song's score begins anew before it, and is that highest score afterwards

  void OnInjected() override;

 private:
  Inject<DiContainer> container;
  Inject<GameInteractionController> gameInteractionController;
  Inject<GameScoring> gameScoring;
  Ref<MaxScoreInteractionListener> listener;
};

}  // namespace lumaro
