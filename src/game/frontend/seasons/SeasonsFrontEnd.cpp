#include "game/frontend/seasons/SeasonsFrontEnd.h"

#include <set>

#include "engine/scene/RectTransform.h"
#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/frontend/seasons/SeasonEndedDialog.h"
#include "game/frontend/seasons/pass/SkipSeasonLevelConfirmationDialog.h"
#include "game/frontend/shop/buying/BuyingHelper.h"
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "game/services/payments/session/VantorGamePayments.h"
#include "game/services/support/ContactCustomerSupport.h"
#include "game/services/support/PlayerSupport.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/screens/UIDialogs.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/seasons/SeasonCmds.h"
#include "logic/seasons/commands/SeasonCommands.h"
#include "logic/shop/ShopItem.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/vantor.model/purchases.h"

namespace lumaro {

using logic::UserSeasons;

static constexpr const char* kSupportLock = "OptionsDialog_ContactCustomerSupport";

// ---- Changing the season

bool SeasonsFrontEnd::TryStartSeasonChangeSequenceIfRequired(Callback<> onCompleteCallback) {
  if (!userSeasons->ShouldChangeSeasonNow()) return false;
  LastSessionPoints = 0;
  seenExpirySoonAlert = false;

  const bool hasTakenPart = userSeasons->SeasonPoints() > 0 || userSeasons->FindFirstUnclaimedLevel();
  if (userSeasons->NumLevels() > 0 && hasTakenPart) {
    screenManager->RequestScreen<SeasonEndedDialog>(
        {this, [onCompleteCallback](SeasonEndedDialog* dialog) {
           if (!dialog && onCompleteCallback) onCompleteCallback();
           if (!dialog || !dialog->CanEnter()) return;
           dialog->Setup(onCompleteCallback);
           dialog->Enter();
         }});
    return true;
  }

  const bool isSeasonNow = userSeasons->FindSeasonNow() != nullptr;
  coroutineRunner->StartCoroutine(UpdateSeasonAndComplete(isSeasonNow ? onCompleteCallback : Callback<>()));
  return isSeasonNow;
}

Task<> SeasonsFrontEnd::UpdateSeasonAndComplete(Callback<> onComplete) {
  co_await UpdateSeasonAndShowRewards();
  if (onComplete) onComplete();
}

Task<> SeasonsFrontEnd::UpdateSeasonAndShowRewards(Ref<UIScreen> toClose) {
  if (!userSeasons->ShouldChangeSeasonNow()) co_return;
  UpdateEventStartsAndEnds();  // can ask the server for the result of a contest
  co_await vexorClient->Answered();
  co_await ClaimLateRewards();
  co_await vexorClient->Answered();                      // the player takes time to claim
  if (!userSeasons->ShouldChangeSeasonNow()) co_return;  // another call has changed the season
  const auto audit = New<vantor::commands::Season_UpdateSeason_VexorAudit>(gameConfig->Root());
  const Ref<logic::Transaction> transaction = vexorClient->ExecuteAndCaptureEvent<logic::Transaction>(audit);
  co_await CloseAndWait(toClose);
  coroutineRunner->StartCoroutine(ShowForUnseenTransactionAndSeasonStartTask(transaction));
  UpdateEventStartsAndEnds();
}

// Claims the rewards of a pass or of levels that the store confirms only while the player claims the others. After
// that, the pass counts as presented. Otherwise the home screen would tell the player that it has come too late.
Task<> SeasonsFrontEnd::ClaimLateRewards() {
  std::set<std::pair<int, UserSeasons::RewardType>> tried;  // none is tried twice, because a claim can fail
  while (userSeasons->ShouldChangeSeasonNow()) {            // otherwise these would be the next season's rewards
    std::vector<PromisedReward> rewards;
    for (const LevelRewardPointer& level : userSeasons->GetAllClaimableRewards())
      if (tried.emplace(level.LevelIndex, level.RewardType).second)
        rewards.push_back({level, userSeasons->FindRewardToGive(level)});
    if (rewards.empty()) break;
    co_await ClaimAllRewardsTask(rewards);
  }
  if (!userSeasons->ShouldChangeSeasonNow()) co_return;
  TransactionSteps used;  // the home screen presents whatever else came with the pass
  for (auto* pass : transactions->GetUnseenSteps<logic::SeasonPremiumPassUnlockTransactionStep>()) {
    if (!pass->IsValidNow()) continue;
    used.push_back(pass);
    for (auto* gained : pass->ParentTransaction->FindStepsForType<logic::CurrencyTransactionStep>())
      if (gained->Currency() == userSeasons->SeasonPointsCurrency()) used.push_back(gained);
  }
  rewarder->SendTransactionStepsSeenAudit(used);
}

// Some events run only during a season.
void SeasonsFrontEnd::UpdateEventStartsAndEnds() {
  coroutineRunner->StartCoroutine(liveOpsEventsFrontEnd->UpdateEventStartsAndEnds());
}

Task<> SeasonsFrontEnd::ShowForUnseenTransactionAndSeasonStartTask(Ref<logic::Transaction> transaction) {
  co_await rewardProcess->ShowRewardsProcess({.Transaction = transaction});
  if (userSeasons->ActiveSeason()) seasonStarted->Dispatch({userSeasons->ActiveSeason()});
}

std::string SeasonsFrontEnd::TextOfPassOffer(logic::IShopItem& pass) const {
  const logic::ShopPurchaseDataWrapper purchase = pass.PurchaseDataWrapper();
  const std::string price = purchase.IsIAP() ? payments->GetLocalisedPrice(purchase.IAPPurchaseData->id) : "";
  if (price.empty()) return Lang::Tran("season-get-pass");
  return SwayLang::GetTranslator("season-get-pass-price").Bind("price", price).ToString();
}

bool SeasonsFrontEnd::TryMarkSeenExpiringSoonAlert() {
  const TimeSpan left = userSeasons->ActiveSeasonTimeLeft();
  if (left <= TimeSpan() || left >= gameConfig->SeasonSettings->nearEndTimerWarning()) return false;
  return !std::exchange(seenExpirySoonAlert, true);
}

// ---- Claiming

bool SeasonsFrontEnd::CanClaimReward(config::BaseRewardTemplate& rewardTemplate) const {
  return userSeasons->CanClaimReward(rewardTemplate, /*includeReplacement=*/true);
}

// A replacement is created anew each time. So two of them count as the same if they are of one kind.
static bool IsAsPromised(const config::BaseRewardTemplate& given, const SeasonsFrontEnd::PromisedReward& promise) {
  const bool isReplacement = promise.Reward.get() != promise.Level.GetReward();
  return &given == promise.Reward.get() || (isReplacement && &given.Type() == &promise.Reward->Type());
}

Task<> SeasonsFrontEnd::ClaimLevel(LevelRewardPointer levelReward, Ref<RectTransform> currencySource) {
  RewardClaims::Claim claim = ClaimOf({levelReward, levelReward.GetReward()});
  claim.CurrencySource = currencySource;
  return rewardClaims->ClaimOne(std::move(claim));
}

Task<> SeasonsFrontEnd::ClaimAllRewardsTask(std::vector<PromisedReward> promises) {
  std::vector<RewardClaims::Claim> claims;
  for (const PromisedReward& promise : promises) claims.push_back(ClaimOf(promise));
  return rewardClaims->ClaimAll(std::move(claims));
}

RewardClaims::Claim SeasonsFrontEnd::ClaimOf(const PromisedReward& promise) {
  const auto run = [this, promise]() -> RewardClaims::Claimed {
    const LevelRewardPointer& level = promise.Level;
    const bool isWaiting =
        level.Season == userSeasons->ActiveSeason() &&
        userSeasons->GetPassLevelStatus(level) == UserSeasons::LevelStatus::CanClaim;
    if (!isWaiting || !CanClaimReward(*level.GetReward())) return {};
    const auto audit = New<vantor::commands::Season_ClaimLevel_VexorAudit>(gameConfig->Root());
    audit->levelIndex = level.LevelIndex;
    audit->premiumReward = level.RewardType == UserSeasons::RewardType::Premium;
    const auto claimed = vexorClient->ExecuteAndCaptureEvent<logic::Season_LevelRewardClaimedEvent>(audit);
    if (!claimed) return {};
    return {claimed->Transaction, claimed->RewardTemplate, IsAsPromised(*claimed->RewardTemplate, promise)};
  };
  return {promise.Reward, {this, run}};
}

// ---- Buying a level

Task<> SeasonsFrontEnd::ShowBuyLevelDialog() {
  co_await ShowUntilClosed(co_await screenManager->GetScreen<SkipSeasonLevelConfirmationDialog>());
}

Task<bool> SeasonsFrontEnd::BuyLevel() {
  const Ptr<vantor::model::CurrencyAmountTO> cost = userSeasons->TryGetSkipLevelCost();
  if (!cost) co_return false;
  const auto answer = co_await buyingHelper->CanAffordOrShowDialog(cost, IAPTrafficSource::SeasonBuyLevelWithGems);
  if (answer != BuyingHelper::PurchaseResult::Success) co_return false;
  vexorClient->Execute(New<vantor::commands::Season_BuyLevel_VexorAudit>(gameConfig->Root()));
  UpdateCurrencyCount(cost->currency());
  co_return true;
}

void SeasonsFrontEnd::UpdateCurrencyCount(config::CurrencyDefinition* currency) {
  if (const auto bar = screenManager->Container().GetScreen<CurrencyHUD>(); bar && currency)
    bar->UpdateCurrencyToCurrent(currency);
}

// ---- Texts and help

SwayLangTranslator& SeasonsFrontEnd::CreateSeasonTranslator(const Translation* translation) const {
  SwayLangTranslator& translator = SwayLang::GetTranslator(translation);
  if (const logic::LiveOpsSeasonTemplate* season = userSeasons->ActiveSeason())
    translator.Bind("seasonNum", season->seasonNumber).Bind("numSongs", int(season->beatmaps_id.size()));
  return translator;
}

void SeasonsFrontEnd::OpenCustomSupport(DiContainer& container, Callback<> onCloseCallback) {
  if (const Ref<PlayerSupport> support = container.Resolve<PlayerSupport>(); support->IsEnabled()) {
    // The callback owns `lift`. So `lift` also ends if the callback is destroyed without being called.
    const auto lift = std::make_shared<LiftedInteractionLock>(container.Resolve<InteractionLocker>());
    return support->OpenSupportPanel(
        {support.get(), [lift, onCloseCallback] {
           lift->End();
           if (onCloseCallback) onCloseCallback();
         }});
  }
  const Ref<EventBus> eventBus = container.Resolve<EventBus>();
  const auto lock = std::make_shared<InteractionLock>(*eventBus, kSupportLock);
  container.Resolve<ContactCustomerSupport>()->SendMessageToCustomerSupport({eventBus.get(), [lock] { lock->End(); }});
  if (onCloseCallback) onCloseCallback();
}

}  // namespace lumaro
