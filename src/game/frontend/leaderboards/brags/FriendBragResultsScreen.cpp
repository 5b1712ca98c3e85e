#include "game/frontend/leaderboards/brags/FriendBragResultsScreen.h"

#include "engine/tween/Tween.h"
#include "engine/tween/Tweens.h"
#include "game/frontend/leaderboards/brags/BragSender.h"
#include "game/frontend/leaderboards/brags/FriendBragElement_Slimline.h"
#include "game/services/social/SocialPlayer.h"
#include "game/services/social/SocialPlayers.h"
#include "game/ui/input/BackKey.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/Theme.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/gates/HardGates.h"
#include "model/config/beatmaps.h"
#include "model/vantor.model.h"
#include "model/vantor.model/social.h"

namespace lumaro {

static constexpr float kCounting = 1.2f;  // seconds

void FriendBragResultsScreen::OnInjected() {
  UIAnimationScreen::OnInjected();
  retryButton->AddListener({this, [this] { Leave(onRetrySelected); }});
  for (const Ref<UIButton>& button : continueButtons)
    button->AddListener({this, [this] { Leave(onContinueSelected); }});
  bragButton->AddListener(
      {this, [this] {
         SocialPlayer& bragger = socialPlayers->GetOrCreatePlayer(brag->braggerPlayerId);
         bragSender->Brag(&bragger, brag->beatmap(), score, {this, [this] { Leave(onContinueSelected); }});
       }});
}

void FriendBragResultsScreen::Setup(const Ptr<model::FriendBragTO>& newBrag, const Ptr<BeatmapScore>& newScore,
                                    Callback<> onRetry, Callback<> onContinue) {
  brag = newBrag;
  score = newScore;
  onRetrySelected = std::move(onRetry);
  onContinueSelected = std::move(onContinue);
  themElement->Setup(socialPlayers->GetOrCreatePlayer(brag->braggerPlayerId), brag->scoreToBeat.get());
  youElement->Setup(socialPlayers->User(), nullptr);
  state->SetStateActive("CanRetry", !IsBeaten() && !hardGates->IsUserHardGated());
  state->SetStateActive("CanContinue", !IsBeaten());
  state->SetStateActive("CanBrag", IsBeaten());
  state->SetStateActive("CanSkip", IsBeaten());
}

bool FriendBragResultsScreen::IsBeaten() const {
  return score->absoluteScore > (brag->scoreToBeat ? brag->scoreToBeat->absoluteScore : 0);
}

Task<> FriendBragResultsScreen::TransitionIn() {
  verdictAnimation->SetPosition(0);
  co_await UIAnimationScreen::TransitionIn();
  Tween counting = ValueTo(
      Func<int>(this, [] { return 0; }), Callback<int>(youElement.get(), &FriendBragElement_Slimline::ShowScore),
      score->absoluteScore, kCounting);
  co_await counting.Ease(Motion::kNumbers.ease).Wait();
  if (IsBeaten()) victoryAnimation->PlayFromStart();
  co_await verdictAnimation->PlayCoroutine();
}

void FriendBragResultsScreen::Leave(const Callback<>& way) {
  if (CanClose()) Close(way);
}

BackKey FriendBragResultsScreen::OnBackKey() {
  if (!CanClose()) return BackKey::Stays;
  Leave(onContinueSelected);
  return BackKey::Done;
}

}  // namespace lumaro
