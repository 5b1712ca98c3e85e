#include "game/frontend/seasons/SeasonEndedDialog.h"

#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/frontend/seasons/SeasonsFrontEnd.h"
#include "game/frontend/seasons/panel/SeasonElement.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/UIDialogs.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/seasons/SeasonCmds.h"
#include "model/config/boxes.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro {

void SeasonEndedDialog::OnInjected() {
  UIDialog::OnInjected();
  closeButton->AddListener({this, [this] { RunToTheEnd(ClaimAndChangeSeason(this)); }});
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
  DrawRewards();
  face->SetDetail(Lang::Tran(spawnedRewards.empty() ? "season-ended-no-rewards" : "season-ended-rewards"));
  closeButton->GetComponent<Face>()->SetText(
      Lang::Tran(spawnedRewards.empty() ? "season-ended-continue" : "season-ended-claim"));
  return UIDialog::TransitionIn();
}

int SeasonEndedDialog::CountNewCosmetics(const config::CosmeticGachaBoxRewardTemplate& box) const {
  const std::vector<std::uint32_t>& tags = box.rewardTags_id;
  return int(cosmetics->GetEmojisWithRewardTags(tags, /*unownedOnly=*/true).size() +
             cosmetics->GetCallingCardsWithRewardTags(tags, /*unownedOnly=*/true).size() +
             cosmetics->GetProfileIconsWithRewardTags(tags, /*unownedOnly=*/true).size() +
             cosmetics->GetTrackSkinsWithRewardTags(tags, /*unownedOnly=*/true).size());
}

// What the player gets when all rewards are claimed one after the other. When the season's songs have run out, style
// boxes take their place. When these have given the last cosmetic, the next replacement follows.
std::vector<SeasonsFrontEnd::PromisedReward> SeasonEndedDialog::FindRewards() const {
  std::vector<SeasonsFrontEnd::PromisedReward> rewards;
  int songsLeft = int(seasonCmds->SongsToGive().size());
  int styleBoxes = 0;
  for (const auto& claimable : userSeasons->GetAllClaimableRewards()) {
    Ptr<config::BaseRewardTemplate> reward = userSeasons->FindRewardToGive(claimable);
    if (As<config::SeasonSongRewardTemplate>(reward.get()) && songsLeft-- <= 0)
      reward = rewardSystem->TryFindSongReplacementReward();
    const auto* styleBox = As<config::CosmeticGachaBoxRewardTemplate>(reward.get());
    if (styleBox && !styleBox->rewardTags_id.empty() && ++styleBoxes > CountNewCosmetics(*styleBox))
      for (config::BaseRewardTemplate& next : gameConfig->CaseSettings->songRewardReplacements)
        if (!As<config::CosmeticGachaBoxRewardTemplate>(&next)) reward = &next;
    rewards.push_back({claimable, reward});
  }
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

// The dialog closes first, because boxes open in its place. The other steps continue after that.
Task<> SeasonEndedDialog::ClaimAndChangeSeason(Ref<SeasonEndedDialog> dialog) {
  const PostTransitionPopups::Presentation presentation(dialog->popups);  // also between two of the steps
  const Ref<SeasonsFrontEnd> seasons = dialog->seasonsFrontEnd.get();
  const Callback<> onComplete = std::exchange(dialog->onCompleteCallback, {});
  const std::vector<SeasonsFrontEnd::PromisedReward> promises = dialog->promises;
  co_await CloseAndWait(dialog);
  co_await seasons->ClaimAllRewardsTask(promises);
  co_await seasons->UpdateSeasonAndShowRewards();
  if (onComplete) onComplete();
}

}  // namespace lumaro
