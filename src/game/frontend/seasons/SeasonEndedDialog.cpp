#include "game/frontend/seasons/SeasonEndedDialog.h"

#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/frontend/seasons/SeasonsFrontEnd.h"
#include "game/frontend/seasons/panel/SeasonElement.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/UIDialogs.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/seasons/SeasonPassContents.h"
#include "model/config/rewards.h"

namespace lumaro {

void SeasonEndedDialog::OnInjected() {
  UIDialog::OnInjected();
  ActAtTap(*this, closeButton, {this, [this] { RunToTheEnd(ClaimAndChangeSeason()); }});
}

Task<> SeasonEndedDialog::TransitionIn() {
  const logic::LiveOpsSeasonTemplate* season = userSeasons->ActiveSeason();
  const std::string number =
      SwayLang::GetTranslator("season-number").Bind("seasonNum", season ? season->seasonNumber : 0).ToString();
  face->SetText(
      SwayLang::GetTranslator("season-ended-title")
          .Bind("seasonTitle", SeasonElement::GetLocalisedName(season))
          .Bind("seasonSubtitle", number)
          .ToString());
  if (passElement) passElement->Refresh();
  DrawRewards();
  state->ShowOnly(spawnedRewards.empty() ? "hasNoRewards" : "hasRewards");
  closeButton->SetInteractable(true);
  face->SetDetail(Lang::Tran(spawnedRewards.empty() ? "season-ended-no-rewards" : "season-ended-rewards"));
  closeButton->GetComponent<Face>()->SetText(
      Lang::Tran(spawnedRewards.empty() ? "season-ended-continue" : "season-ended-claim"));
  return UIDialog::TransitionIn();
}

std::vector<SeasonsFrontEnd::PromisedReward> SeasonEndedDialog::FindRewards() const {
  const std::vector<logic::UserSeasons::LevelRewardPointer> levels = userSeasons->GetAllClaimableRewards();
  const std::vector<Ptr<config::BaseRewardTemplate>> given = seasonContents->FindWhatIsGiven(levels);
  std::vector<SeasonsFrontEnd::PromisedReward> rewards;
  for (std::size_t i = 0; i < levels.size(); ++i) rewards.push_back({levels[i], given[i]});
  return rewards;
}

void SeasonEndedDialog::DrawRewards() {
  for (const Ref<RewardElement>& old : std::exchange(spawnedRewards, {})) Destroy(old->Owner());
  std::vector<logic::RewardTemplateWrapper> collated;
  promises = FindRewards();
  for (const SeasonsFrontEnd::PromisedReward& promise : promises)
    logic::AddToWrappers(promise.Reward.get(), collated, /*collate=*/true);
  for (const logic::RewardTemplateWrapper& reward : collated) {
    RewardElement* element = engineFactory->InstantiateFromPrefab(rewardPrefab, rewardPrefab->Placement()->Parent());
    element->Owner()->SetActive(true);
    element->Setup(reward);
    spawnedRewards.push_back(element);
  }
}

Task<> SeasonEndedDialog::ClaimAndChangeSeason() {
  const Ref<SeasonEndedDialog> self = this;
  const PostTransitionPopups::Presentation presentation(popups);  // also between two of the steps
  const Ref<SeasonsFrontEnd> seasons = seasonsFrontEnd.get();
  const Ref<PlaySongScreenController> home = playSongScreenController.get();
  const Callback<> onComplete = std::exchange(onCompleteCallback, {});
  closeButton->SetInteractable(false);
  state->ShowOnly("claiming");
  co_await seasons->ClaimAllRewardsTask(promises);
  co_await seasons->UpdateSeasonAndShowRewards(self);
  co_await CloseAndWait(self);  // another call may have changed the season meanwhile
  home->ShowQueuedHardGateAnimation();
  if (onComplete) onComplete();
}

}  // namespace lumaro
