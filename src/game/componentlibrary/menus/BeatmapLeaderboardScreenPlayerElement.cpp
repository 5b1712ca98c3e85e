#include "game/componentlibrary/menus/BeatmapLeaderboardScreenPlayerElement.h"

#include "engine/ui/CanvasGroup.h"
#include "game/services/social/SocialPlayer.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/chain/GroupSteps.h"
#include "game/ui/motion/chain/MotionChainStep.h"
#include "game/ui/motion/custom/MoveCurveCustomAction.h"
#include "game/ui/motion/custom/NumberCustomActions.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

using PlayerElement = BeatmapLeaderboardScreenPlayerElement;

void PlayerElement::OnInjected() {
  bragButton->Owner()->SetActive(false);
  isPlayerObj->SetActive(false);
  BraggedObject->SetActive(false);
}

void PlayerElement::Setup(const BeatmapLeaderboardProfile& profile) {
  scoreLabel->SetLoc(profile.BeatmapScore);
  rankLabel->SetLoc(profile.BeatmapRank + 1);
  bragButton->Owner()->SetActive(profile.Braggable);
  BraggedObject->SetActive(profile.Bragged);
}

float PlayerElement::Alpha() const { return canvasGroup->Alpha(); }
void PlayerElement::SetAlpha(float alpha) { canvasGroup->SetAlpha(alpha); }

void PlayerElement::AddScoreUpAnimation(ParallelChainStep& step, int from, int to) {
  interpolateScoreUpAction->Setup(static_cast<float>(from), static_cast<float>(to));
  step.steps.push_back(animateScoreUp);
}

void PlayerElement::SetupMovePositionAnimation(
    const Ref<Transform>& from, const Ref<Transform>& to, int rankFrom, int rankTo) {
  interpolateRankNumberAction->Setup(static_cast<float>(rankFrom + 1), static_cast<float>(rankTo + 1));
  for (const Ref<MoveCurveCustomAction>& move : moveCurveActions) {
    move->from = from;
    move->to = to;
  }
}

void PlayerElement::AddMovePositionAnimation(
    MultiChainStep& step, const Ref<Transform>& from, const Ref<Transform>& to, int rankFrom, int rankTo) {
  SetupMovePositionAnimation(from, to, rankFrom, rankTo);
  step.steps.push_back(rankFrom < rankTo ? animatePositionDown : animatePositionUp);
}

void PlayerElement::CacheAnimations() {
  for (const Ref<MoveCurveCustomAction>& move : moveCurveActions)
    if (move->from && move->to) move->ForceCache();
}

void PlayerElement::AddEnableBragAnimation(ParallelChainStep& step) { step.steps.push_back(animateEnableBrag); }

}  // namespace lumaro
