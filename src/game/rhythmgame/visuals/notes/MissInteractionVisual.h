#pragma once
#include "core/injection/DiInjector.h"
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/track/IRhythmGameTrack.h"
#include "game/rhythmgame/visuals/elements/RhythmGameSpriteElement.h"

namespace lumaro {

struct PlayAgainEvent;

// A cross at a touch that hit no note. It moves with the notes and fades out. Times are in seconds of the song.
class MissInteractionVisual final : public Component {
 public:
  static constexpr float ACTIVE_TIME = 0.6f;
  void DoAllocations();  // call this once after the injection
  void Show(double songTimeOfAppear, double songTimeOfInteractionPoint, float sideOffset, float beatsInHeightModifier);
  void Tick(double songTime);
  bool IsComplete() const { return isComplete; }
  void Hide();

 private:
  Inject<TrackSplineData> trackSplineData;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;
  Ref<RhythmGameSpriteElement> crossMeshSprite;
  double songTimeOfAppear = 0, songTimeOfInteractionPoint = 0;
  float splineProgressPerSecond = 0, sideOffset = 0;
  bool isComplete = true;

 public:
  using Authored = Fields<Component, &MissInteractionVisual::crossMeshSprite>;
};

// Manages the crosses of a song. There is a maximum number. A new cross replaces the oldest one.
class MissInteractionVisuals final : public Component, public IRhythmGameMissMarkers {
 public:
  void Show(double songTimeAtMiss, double songTimeOfMissedInteraction, float offsetFromSpline,
            float travelTimeModifier) override;
  void Tick(double songTime) override;
  void Reset() override;
  void OnInjected() override;

 private:
  void OnPlayAgain(const PlayAgainEvent&) { Reset(); }
  static constexpr std::size_t kMostCrosses = 8;
  void Prepare();

  Inject<DiInjector> injector;
  Inject<EventBus> eventBus{optional};
  Ref<MissInteractionVisual> missInteractionVisualPrefab;
  std::vector<Ref<MissInteractionVisual>> crosses;
  std::size_t next = 0;

 public:
  using Authored = Fields<Component, &MissInteractionVisuals::missInteractionVisualPrefab>;
};

}  // namespace lumaro
