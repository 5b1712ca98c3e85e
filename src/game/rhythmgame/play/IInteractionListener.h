#pragma once
#include "core/geometry/Vec.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

enum class CollectableType { None, CheckPointStar, TotaliserEvent };

// The star or event tile of a note that was collected or missed. Notes that give everything at once use beat 1 of 1.
struct CollectableCollectionData {
  CollectableType Type = CollectableType::None;
  Ref<lumaro::Interaction> Interaction;
  Vec3 ScreenPosition;
  int BeatNum = 1, NumTotalBeats = 1;
  bool IsLastBeat() const { return BeatNum == NumTotalBeats; }
};

// Receives the results of notes and judges them. During functions such as TapComplete, it passes the points back to the
// note. In a song, this is the InteractionJudge. All times are in seconds of the song.
class IInteractionListener {
 public:
  virtual ~IInteractionListener() = default;

  virtual void TapComplete(TapInteraction& tap, double timeOfComplete) = 0;
  virtual void TapFailed(TapInteraction& tap, double timeOfFail) = 0;

  virtual void HoldStartComplete(HoldInteraction& hold, double timeOfStart) = 0;
  virtual void HoldStartFailed(HoldInteraction& hold, double timeOfFail) = 0;
  virtual void HoldIntermediateScoringBeatComplete(
      HoldInteraction& hold, int intermediateBeatIndex, double timeOfComplete) = 0;
  virtual void HoldIntermediateScoringBeatFailed(
      HoldInteraction& hold, int intermediateBeatIndex, double timeOfFail) = 0;
  virtual void HoldHapticBeatComplete(HoldInteraction& hold, int hapticBeatIndex, double timeOfComplete) = 0;
  virtual void HoldEndComplete(HoldInteraction& hold, double timeOfComplete) = 0;

  // Switch holds calculate their own judgement from the finger's distance to their path.
  virtual void SwitchHoldStartComplete(SwitchHoldInteraction& hold, double timeOfStart, ScoreType scoreType) = 0;
  virtual void SwitchHoldUpdate(SwitchHoldInteraction& hold, double songTime) = 0;
  virtual void SwitchHoldStartFailed(SwitchHoldInteraction& hold, double timeOfFail) = 0;
  virtual void SwitchHoldIntermediateScoringBeatComplete(
      SwitchHoldInteraction& hold, int intermediateBeatIndex, double timeOfComplete, ScoreType proximityScoreType) = 0;
  virtual void SwitchHoldIntermediateScoringBeatFailed(
      SwitchHoldInteraction& hold, int intermediateBeatIndex, double timeOfFail) = 0;
  virtual void SwitchHoldHapticBeatComplete(
      SwitchHoldInteraction& hold, int hapticBeatIndex, double timeOfComplete) = 0;
  virtual void SwitchHoldEndComplete(SwitchHoldInteraction& hold, double timeOfComplete) = 0;

  virtual void FlickStart(FlickInteraction& flick, double timeOfStart) = 0;
  virtual void FlickComplete(FlickInteraction& flick, double timeOfComplete) = 0;
  virtual void FlickFailed(FlickInteraction& flick, double timeOfFail) = 0;  // the note was touched, but not flicked
  virtual void FlickFailedWithoutInteraction(FlickInteraction& flick, double timeOfFail) = 0;

  virtual void HoldFlickStartComplete(HoldFlickInteraction& holdFlick, double timeOfComplete) = 0;
  virtual void HoldFlickStartFailed(HoldFlickInteraction& holdFlick, double timeOfFail) = 0;
  virtual void HoldFlickIntermediateScoringBeatComplete(
      HoldFlickInteraction& holdFlick, int intermediateBeatIndex, double timeOfComplete) = 0;
  virtual void HoldFlickIntermediateScoringBeatFailed(
      HoldFlickInteraction& holdFlick, int intermediateBeatIndex, double timeOfFail) = 0;
  virtual void HoldFlickHapticBeatComplete(
      HoldFlickInteraction& holdFlick, int hapticBeatIndex, double timeOfComplete) = 0;
  virtual void HoldFlickEndFlickComplete(HoldFlickInteraction& holdFlick, double timeOfComplete) = 0;
  virtual void HoldFlickEndFlickFailed(HoldFlickInteraction& holdFlick, double timeOfFail) = 0;
  virtual void HoldFlickFailedWithoutInteraction(HoldFlickInteraction& holdFlick, double timeOfFail) = 0;

  virtual void SwitchHoldFlickStartComplete(
      SwitchHoldFlickInteraction& hold, double timeOfStart, ScoreType scoreType) = 0;
  virtual void SwitchHoldFlickTouchingPreFlickUpdate(SwitchHoldFlickInteraction& hold, double songTime) = 0;
  virtual void SwitchHoldFlickStartFailed(SwitchHoldFlickInteraction& hold, double timeOfFail) = 0;
  virtual void SwitchHoldFlickIntermediateScoringBeatComplete(
      SwitchHoldFlickInteraction& hold, int intermediateBeatIndex, double timeOfComplete,
      ScoreType proximityScoreType) = 0;
  virtual void SwitchHoldFlickEndFlickComplete(SwitchHoldFlickInteraction& hold, double timeOfComplete) = 0;
  virtual void SwitchHoldFlickEndFlickFailed(SwitchHoldFlickInteraction& hold, double timeOfFail) = 0;
  virtual void SwitchHoldFlickIntermediateScoringBeatFailed(
      SwitchHoldFlickInteraction& hold, int intermediateBeatIndex, double timeOfFail) = 0;
  virtual void SwitchHoldFlickHapticBeatComplete(
      SwitchHoldFlickInteraction& hold, int hapticBeatIndex, double timeOfComplete) = 0;

  virtual void CollectableCollected(const CollectableCollectionData& collectionData) = 0;
  virtual void CollectableMissed(const CollectableCollectionData& collectionData) = 0;
};

// Called when a note becomes visible and when it disappears. Only visible notes can be touched.
class IVisibleInteractionHandler {
 public:
  virtual ~IVisibleInteractionHandler() = default;
  virtual void InteractionVisibleStart(Interaction& note) = 0;
  virtual void InteractionVisibleEnd(Interaction& note) = 0;
};

}  // namespace lumaro
