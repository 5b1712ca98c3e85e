#pragma once
#include "game/rhythmgame/notes/HeldInteraction.h"

namespace lumaro {

// A note that the player touches at its start and holds until its end. It ends when the finger is lifted or when the
// end of the note reaches the finger. If it is an event tile, it gives points in several steps.
class HoldInteraction final : public HeldInteraction {
 public:
  void Setup(const InteractionSetup& setup) override;
  void Reset() override;
  void TickLogic(double songTime) override;
  void TakeTouch(TouchInput* touch, double songTime, double songTimeOfTouchPoint) override;
  void OnTouchEnd(TouchInput* touch, double songTime) override;

  double AutoEndTime() const { return autoEndTime; }

 protected:
  CollectableCollectionData CreateCollectableCollectionData() override;

 private:
  static constexpr int kCollectBeats = 8;
  void UpdateFeltAndCollectBeats(double songTime);
  void HandleStartMissed(double songTime);
  void HandleTouchEnd(double songTime, int fingerId, bool forcedEnd);

  std::array<double, kCollectBeats> collectBeatTimes{};
  int nextCollectBeat = 0;
  double autoEndTime = 0;
};

}  // namespace lumaro
