#pragma once
#include "game/rhythmgame/play/IInteractionListener.h"

namespace lumaro {

// Ignores all results. It is used for notes that do not count, for example those for the thumbs before the song.
class IntroInteractionListener : public Object, public IInteractionListener {
 public:
  void TapComplete(TapInteraction&, double) override {}
  void TapFailed(TapInteraction&, double) override {}
  void HoldStartComplete(HoldInteraction&, double) override {}
  void HoldStartFailed(HoldInteraction&, double) override {}
  void HoldIntermediateScoringBeatComplete(HoldInteraction&, int, double) override {}
  void HoldIntermediateScoringBeatFailed(HoldInteraction&, int, double) override {}
  void HoldHapticBeatComplete(HoldInteraction&, int, double) override {}
  void HoldEndComplete(HoldInteraction&, double) override {}
  void SwitchHoldStartComplete(SwitchHoldInteraction&, double, ScoreType) override {}
  void SwitchHoldUpdate(SwitchHoldInteraction&, double) override {}
  void SwitchHoldStartFailed(SwitchHoldInteraction&, double) override {}
  void SwitchHoldIntermediateScoringBeatComplete(SwitchHoldInteraction&, int, double, ScoreType) override {}
  void SwitchHoldIntermediateScoringBeatFailed(SwitchHoldInteraction&, int, double) override {}
  void SwitchHoldHapticBeatComplete(SwitchHoldInteraction&, int, double) override {}
  void SwitchHoldEndComplete(SwitchHoldInteraction&, double) override {}
  void FlickStart(FlickInteraction&, double) override {}
  void FlickComplete(FlickInteraction&, double) override {}
  void FlickFailed(FlickInteraction&, double) override {}
  void FlickFailedWithoutInteraction(FlickInteraction&, double) override {}
  void HoldFlickStartComplete(HoldFlickInteraction&, double) override {}
  void HoldFlickStartFailed(HoldFlickInteraction&, double) override {}
  void HoldFlickIntermediateScoringBeatComplete(HoldFlickInteraction&, int, double) override {}
  void HoldFlickIntermediateScoringBeatFailed(HoldFlickInteraction&, int, double) override {}
  void HoldFlickHapticBeatComplete(HoldFlickInteraction&, int, double) override {}
  void HoldFlickEndFlickComplete(HoldFlickInteraction&, double) override {}
  void HoldFlickEndFlickFailed(HoldFlickInteraction&, double) override {}
  void HoldFlickFailedWithoutInteraction(HoldFlickInteraction&, double) override {}
  void SwitchHoldFlickStartComplete(SwitchHoldFlickInteraction&, double, ScoreType) override {}
  void SwitchHoldFlickTouchingPreFlickUpdate(SwitchHoldFlickInteraction&, double) override {}
  void SwitchHoldFlickStartFailed(SwitchHoldFlickInteraction&, double) override {}
  void SwitchHoldFlickIntermediateScoringBeatComplete(SwitchHoldFlickInteraction&, int, double, ScoreType) override {}
  void SwitchHoldFlickEndFlickComplete(SwitchHoldFlickInteraction&, double) override {}
  void SwitchHoldFlickEndFlickFailed(SwitchHoldFlickInteraction&, double) override {}
  void SwitchHoldFlickIntermediateScoringBeatFailed(SwitchHoldFlickInteraction&, int, double) override {}
  void SwitchHoldFlickHapticBeatComplete(SwitchHoldFlickInteraction&, int, double) override {}
  void CollectableCollected(const CollectableCollectionData&) override {}
  void CollectableMissed(const CollectableCollectionData&) override {}
};

}  // namespace lumaro
