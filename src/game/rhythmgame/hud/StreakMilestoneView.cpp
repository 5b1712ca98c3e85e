#include "game/rhythmgame/hud/StreakMilestoneView.h"

#include "engine/ui/Image.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/text/SwayText.h"
#include "game/ui/widgets/Dial.h"

namespace lumaro {

void StreakMilestoneView::Setup() {
  animation = ProgressAnimationType::AimForDestination;
  destination = 0;
  showAsFull = false;
  SetProgressAmount(0);
}

void StreakMilestoneView::SetStreakMilestone(StreakMilestoneChangeType type, const StreakColorData& previous,
                                             const StreakColorData& current, const StreakColorData& nextMultiplier) {
  using Change = StreakMilestoneChangeType;
  bool otherMultiplier = previous.ScoreMultiplier() != current.ScoreMultiplier();
  bool begins = type == Change::Init || type == Change::Reduced || type == Change::Reset || otherMultiplier ||
                !previous.HasData();
  if (begins || !current.HasData()) {
    startCount = static_cast<int>(current.StreakCount());
    multiplier = current.ScoreMultiplier();
    showAsFull = current.ShowStreakAsFull();
  }
  endCount = static_cast<int>(nextMultiplier.StreakCount());

  if (type == Change::LevelUp && otherMultiplier) animation = ProgressAnimationType::AnimateToTop;
  if (type == Change::Reduced || type == Change::Reset) animation = ProgressAnimationType::AnimateToBottom;
  if (type == Change::Init) {
    animation = ProgressAnimationType::AimForDestination;
    destination = showAsFull ? 1 : 0;
    SetProgressAmount(destination);
  }
  UpdateStreakMilestone();
}

void StreakMilestoneView::UpdateStreakMilestone() { multiplierText->SetLoc(multiplier); }

void StreakMilestoneView::SetProgressAmount(float amount) {
  shown = amount;
  if (streakProgress) streakProgress->SetValue(shown);
  if (streakProgressBarCore) streakProgressBarCore->SetFillAmount(shown);
}

// Returns 0 if there is no further milestone.
float StreakMilestoneView::FractionFor(int streakCount) const {
  return endCount > startCount
             ? std::clamp(
                   static_cast<float>(streakCount - startCount) / static_cast<float>(endCount - startCount), 0.f, 1.f)
             : 0;
}

void StreakMilestoneView::UpdateStreakProgress(float deltaTime) {
  float target = showAsFull ? 1 : destination;
  float speed = streakProgressAnimateSpeed;
  if (animation == ProgressAnimationType::AnimateToTop) {
    target = 1;
    speed = streakProgressAnimateToTopSpeed;
  } else if (animation == ProgressAnimationType::AnimateToBottom) {
    target = 0;
    speed = streakProgressDeclineAnimateSpeed;
  }
  const bool animates = !featureScaling || featureScaling->UIFeedbackAnimationsEnabled();
  const float step = animates ? speed * deltaTime : 1;
  SetProgressAmount(target > shown ? std::min(target, shown + step) : std::max(target, shown - step));
  if (shown != target) return;
  // Starts the next milestone with an empty ring.
  if (animation == ProgressAnimationType::AnimateToTop && !showAsFull) SetProgressAmount(0);
  animation = ProgressAnimationType::AimForDestination;
}

void StreakMilestoneView::SetStreakColors(const GameStreakColors& gameStreakColors) {
  if (streakProgress) streakProgress->SetFillColor(gameStreakColors.baseColor);
  if (streakProgressBarCore) streakProgressBarCore->SetTint(gameStreakColors.baseColor);
  multiplierText->SetTint(gameStreakColors.baseColor);
  if (multiplierX) multiplierX->SetTint(gameStreakColors.baseColor);
}

}  // namespace lumaro
