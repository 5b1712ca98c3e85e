#pragma once
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/track/IRhythmGameTrack.h"

namespace lumaro {

class FailState;
class IRhythmGameMissMarkers;
class IRhythmGameScreens;
class IRhythmGameTutorialOverlay;
class LaneFeedback;
class TouchDiagnostics;
class VisibleInteractions;
struct PlayAgainEvent;

// Passes touches on to the notes of a song. A note in the touched lane can take the touch at once. Other notes can be
// interested and take it when it moves. A touch without a note is a miss, unless all notes are still far away.
class TouchRouting final : public Object {
 public:
  struct TouchInputWrapper {
    Ref<lumaro::TouchInput> TouchInput;
    Ref<Interaction> InteractionClaimingTouch;
    Ref<Interaction> AdjacentInteractionInOtherLane;  // the finger can slide to this note
    std::vector<Ref<Interaction>> InterestedInteractions;
    void Reset();
  };

  // Where and when a finger came down.
  struct NewTouch {
    TouchInput* finger = nullptr;
    double songTime = 0;
    double perfectBarStartTime = 0;
    double songTimeOfTouchPoint = 0;  // when the touched place of the note reaches the perfect line
    float splineProgress = 0;
    int lane = 0;
  };
  enum class Answer { Ignores, Interested, Takes };
  // Notes that have a finger do not get another one. The tests of notes also use these two functions.
  static bool CanBeTouched(const Interaction& note);
  static Answer Offer(Interaction& note, const NewTouch& touch);

  void Initialise();
  // Call this when the song continues after it has waited for a touch. Touches of the same frame then count as on time.
  void OnSongContinued() { frameOfContinuing = FrameClock::Current().FrameCount(); }
  const OrderedMap<int, TouchInputWrapper>& TouchesByFingerId() const { return gameplayTouchesByFingerId; }
  bool AreTouchesCurrentlyOnInteractions() const;

  // The tutorial's overlay covers the far part of the track. The notes there cannot be touched.
  bool IsSplinePositionBlockedByOverlay(float splineProgress) const;
  bool IsInteractionBlockedByOverlay(const Interaction& note, double songTime) const;

  void OnTouchStart_Playing(TouchInput& touch);
  void OnDragStart_Playing(TouchInput& touch);
  void OnDragUpdate_Playing(TouchInput& touch);
  void OnDragEnd_Playing(TouchInput& touch);
  void OnTouchEnd_Playing(TouchInput& touch);

  // Shows a missed tap for this note. It does not change the score or the streak.
  void HitIncorrectInteraction(double songTimeAtMiss, double songTimeOfMissedInteraction,
                               Interaction& incorrectInteraction, float offsetFromSpline, int laneIndex);
  void OnInjected() override;

 private:
  void OnPlayAgain(const PlayAgainEvent&);
  using ShouldClaim = bool (Interaction::*)(TouchInput*, double);
  using Tell = void (Interaction::*)(TouchInput*, double);
  void Forward(TouchInput& touch, ShouldClaim shouldClaim, Tell tell, bool maySwitch);
  double SongTimeOf(const TouchInput& touch) const;
  double SongTimeOfTouchPoint(const Interaction& note, double songTime, float splineProgress) const;

  double GetSongTimeForSplineProgress(double songTimeAtPerfect, float splineProgress) const;

  Interaction* CollectRelevantInteractions(double songTime);  // returns the earliest one
  Interaction* OfferTouch(TouchInputWrapper& finger, double songTime, double perfectBarStartTime, float splineProgress,
                          int lane);
  Interaction* FindAdjacentInteraction(const Interaction& owner) const;
  void CheckForAdjacentInteractionSwitch(TouchInputWrapper& finger, double songTime);
  void ShowMissedInteraction(double songTimeAtMiss, double songTimeOfMissedInteraction, float offsetFromSpline,
                             int laneIndex, const std::vector<Ref<Interaction>>& interactionsRelevantToFail);
  void HitNothing(const Interaction* earliest, const TrackTouchResults& where, double songTime, int lane);

  Inject<config::GameConfig> gameConfig;
  Inject<GameController> gameController;
  Inject<GameInteractionData> gameInteractionData;
  Inject<BeatmapInstance> beatmapInstance;
  Inject<TrackSplineData> trackSplineData;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<VisibleInteractions> visibleInteractions;
  Inject<FailState> failState;
  Inject<LaneFeedback> lanes;
  Inject<TouchDiagnostics> diagnostics;
  Inject<RhythmGameAsset> rhythmGameAsset;
  Inject<IRhythmGameTrack> trackView;
  Inject<IRhythmGameAccuracyTarget> targetView;
  Inject<IRhythmGameScreens> screens;
  Inject<IRhythmGameMissMarkers> missMarkers{optional};
  Inject<IRhythmGameTutorialOverlay> tutorialOverlay{optional};
  Inject<EventBus> eventBus;

  OrderedMap<int, TouchInputWrapper> gameplayTouchesByFingerId;
  std::vector<Ref<Interaction>> interactionsRelevantToTouch;
  std::int64_t frameOfContinuing = -1;
};

}  // namespace lumaro
