#include "game/frontend/seasons/SeasonsFrontEnd.h"

#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/frontend/seasons/SeasonEndedDialog.h"
#include "game/frontend/shop/buying/BuyingHelper.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/transactions/Transaction.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/vantor.commands.h"
#include "model/vantor.model.h"

namespace lumaro {

using logic::UserSeasons;

// ---- From one season to the next

bool SeasonsFrontEnd::TryStartSeasonChangeSequenceIfRequired(Callback<> onCompleteCallback) {
  if (!userSeasons->ShouldChangeSeasonNow()) return false;
  LastSessionPoints = 0;
  seenExpirySoonAlert = false;

  const bool hasTakenPart = userSeasons->SeasonPoints() > 0 || userSeasons->FindFirstUnclaimedLevel();
  if (userSeasons->NumLevels() > 0 && hasTakenPart) {
    screenManager->RequestScreen<SeasonEndedDialog>(
        {this, [onCompleteCallback](SeasonEndedDialog* dialog) {
           dialog->Setup(onCompleteCallback);
           dialog->Enter();
         }});
    return true;
  }
  UpdateSeasonAndShowRewards();
  if (!userSeasons->ActiveSeason()) return false;
  if (onCompleteCallback) onCompleteCallback();
  return true;
}

void SeasonsFrontEnd::UpdateSeasonAndShowRewards() {
  if (!userSeasons->ShouldChangeSeasonNow()) return;
  const auto audit = New<vantor::commands::Season_UpdateSeason_VexorAudit>(gameConfig->Root());
  coroutineRunner->StartCoroutine(ShowSeasonStart(vexorClient->ExecuteAndCaptureEvent<logic::Transaction>(audit)));
}

Task<> SeasonsFrontEnd::ShowSeasonStart(Ref<logic::Transaction> transaction) {
  co_await rewardProcess->ShowRewardsProcess({.Transaction = transaction});
  if (userSeasons->ActiveSeason()) seasonStarted->Dispatch({userSeasons->ActiveSeason()});
}

bool SeasonsFrontEnd::TryMarkSeenExpiringSoonAlert() {
  const TimeSpan left = userSeasons->ActiveSeasonTimeLeft();
  if (left <= TimeSpan() || left >= gameConfig->SeasonSettings->nearEndTimerWarning()) return false;
  return !std::exchange(seenExpirySoonAlert, true);
}

// ---- Levels

Task<> SeasonsFrontEnd::ClaimLevel(LevelRewardPointer levelReward, Ref<RectTransform> currencySource) {
  const auto audit = New<vantor::commands::Season_ClaimLevel_VexorAudit>(gameConfig->Root());
  audit->levelIndex = levelReward.LevelIndex;
  audit->premiumReward = levelReward.RewardType == UserSeasons::RewardType::Premium;
  const auto claimed = vexorClient->ExecuteAndCaptureEvent<logic::Season_LevelRewardClaimedEvent>(audit);
  if (!claimed) co_return;
  co_await rewardProcess->ShowRewardsProcess(
      {.Transaction = claimed->Transaction, .CurrencySourceTransform = currencySource});
}

Task<> SeasonsFrontEnd::ClaimAllRewardsTask() {
  for (const LevelRewardPointer& reward : userSeasons->GetAllClaimableRewards()) co_await ClaimLevel(reward);
}

Task<bool> SeasonsFrontEnd::BuyLevel() {
  const Ptr<logic::model::CurrencyAmountTO> cost = userSeasons->TryGetSkipLevelCost();
  if (!cost) co_return false;
  const auto answer = co_await buyingHelper->CanAffordOrShowDialog(cost, IAPTrafficSource::SeasonBuyLevelWithGems);
  if (answer != BuyingHelper::PurchaseResult::Success) co_return false;
  vexorClient->Execute(New<vantor::commands::Season_BuyLevel_VexorAudit>(gameConfig->Root()));
  if (auto* bar = screenManager->Container().GetScreen<CurrencyHUD>()) bar->UpdateCurrencyToCurrent(cost->currency());
  co_return true;
}

}  // namespace lumaro
