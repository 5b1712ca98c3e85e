#include "game/frontend/seasons/SeasonEndedDialog.h"

#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/frontend/seasons/SeasonsFrontEnd.h"
#include "game/frontend/seasons/panel/SeasonElement.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/UIDialogs.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void SeasonEndedDialog::OnInjected() {
  UIDialog::OnInjected();
  closeButton->AddListener({this, [this] { coroutineRunner->StartCoroutine(ClaimAndChangeSeason(this)); }});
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

void SeasonEndedDialog::DrawRewards() {
  for (const Ref<RewardElement>& old : std::exchange(spawnedRewards, {})) Destroy(old->Owner());
  std::vector<logic::RewardTemplateWrapper> collated;
  for (const auto& claimable : userSeasons->GetAllClaimableRewards())
    logic::AddToWrappers(userSeasons->FindRewardToGive(claimable).get(), collated, /*collate=*/true);
  for (const logic::RewardTemplateWrapper& reward : collated) {
    RewardElement* element = engineFactory->InstantiateFromPrefab(rewardPrefab, rewardPrefab->Placement()->Parent());
    element->Owner()->SetActive(true);
    element->Setup(reward);
    spawnedRewards.push_back(element);
  }
}

// The dialog closes first, because boxes open in its place. The other steps continue after that.
Task<> SeasonEndedDialog::ClaimAndChangeSeason(Ref<SeasonEndedDialog> dialog) {
  const Ref<SeasonsFrontEnd> seasons = dialog->seasonsFrontEnd.get();
  const Callback<> onComplete = std::exchange(dialog->onCompleteCallback, {});
  co_await CloseAndWait(dialog);
  co_await seasons->ClaimAllRewardsTask();
  co_await seasons->UpdateSeasonAndShowRewards();
  if (onComplete) onComplete();
}

}  // namespace lumaro
