#pragma once
#include "engine/scene/SceneObject.h"
#include "game/rhythmgame/play/IRhythmGameHUD.h"

namespace lumaro {

class Dial;
class SwayText;
class VantorFeatureScaling;
struct GameStreakColors;

// The multiplier, and the ring that fills on the way to the next one.
class StreakMilestoneView final : public Component {
 public:
  void Setup();
  void SetStreakMilestone(StreakMilestoneChangeType type, const StreakColorData& previous,
                          const StreakColorData& current, const StreakColorData& nextMultiplier);
  void SetStreakCount(int streakCount) { destination = FractionFor(streakCount); }
  void SetStreakColors(const GameStreakColors& gameStreakColors);
  void SetProgressAmount(float amount);  // 0 to 1, at once
  void UpdateStreakProgress(float deltaTime);
  void OnUpdate() override { UpdateStreakProgress(FrameClock::Current().DeltaTime()); }

 private:
  // To the top of one milestone, before the next begins empty; or down, when the streak is lost.
  enum class ProgressAnimationType { AimForDestination, AnimateToTop, AnimateToBottom };
  void UpdateStreakMilestone();
  float FractionFor(int streakCount) const;

  Inject<VantorFeatureScaling> featureScaling{optional};
  Ref<SwayText> multiplierText, multiplierX;
  Ref<Dial> streakProgress;
  // Rings a second.
  float streakProgressAnimateSpeed = 0.5f, streakProgressAnimateToTopSpeed = 1, streakProgressDeclineAnimateSpeed = 2;

  int startCount = 0, endCount = 0;
  float multiplier = 1, shown = 0, destination = 0;
  bool showAsFull = false;
  ProgressAnimationType animation = ProgressAnimationType::AimForDestination;

 public:
  using Authored =
      Fields<Component, &StreakMilestoneView::multiplierText, &StreakMilestoneView::multiplierX,
             &StreakMilestoneView::streakProgress, &StreakMilestoneView::streakProgressAnimateSpeed,
             &StreakMilestoneView::streakProgressAnimateToTopSpeed,
             &StreakMilestoneView::streakProgressDeclineAnimateSpeed>;
};

}  // namespace lumaro
