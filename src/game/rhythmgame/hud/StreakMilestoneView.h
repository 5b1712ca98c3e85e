#pragma once
#include "engine/scene/SceneObject.h"
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"

namespace lumaro {

class Dial;
class SwayText;
class VantorFeatureScaling;
struct GameStreakColors;

// Shows the score multiplier, and a ring or a bar with the progress towards the next one.
class StreakMilestoneView final : public Component {
 public:
  void Setup();
  void SetStreakMilestone(StreakMilestoneChangeType type, const StreakColorData& previous,
                          const StreakColorData& current, const StreakColorData& nextMultiplier);
  void SetStreakCount(int streakCount) { destination = FractionFor(streakCount); }
  void SetStreakColors(const GameStreakColors& gameStreakColors);
  void SetProgressAmount(float amount);  // 0 to 1, without an animation
  void UpdateStreakProgress(float deltaTime);
  void OnUpdate() override { UpdateStreakProgress(FrameClock::Current().DeltaTime()); }

 private:
  // AnimateToTop: completes the ring before the next milestone. AnimateToBottom: empties it after a lost streak.
  enum class ProgressAnimationType { AimForDestination, AnimateToTop, AnimateToBottom };
  void UpdateStreakMilestone();
  float FractionFor(int streakCount) const;

  Inject<VantorFeatureScaling> featureScaling{optional};
  Ref<SwayText> multiplierText, multiplierX;
  Ref<Dial> streakProgress;          // can be null, like the next one
  Ref<Image> streakProgressBarCore;  // a straight meter
  // In full rings per second.
  float streakProgressAnimateSpeed = 0.5f, streakProgressAnimateToTopSpeed = 1, streakProgressDeclineAnimateSpeed = 2;

  int startCount = 0, endCount = 0;
  float multiplier = 1, shown = 0, destination = 0;
  bool showAsFull = false;
  ProgressAnimationType animation = ProgressAnimationType::AimForDestination;

 public:
  using Authored =
      Fields<Component, &StreakMilestoneView::multiplierText, &StreakMilestoneView::multiplierX,
             &StreakMilestoneView::streakProgress, &StreakMilestoneView::streakProgressBarCore,
             &StreakMilestoneView::streakProgressAnimateSpeed, &StreakMilestoneView::streakProgressAnimateToTopSpeed,
             &StreakMilestoneView::streakProgressDeclineAnimateSpeed>;
};

}  // namespace lumaro
