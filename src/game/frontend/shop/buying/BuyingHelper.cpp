#include "game/frontend/shop/buying/BuyingHelper.h"

#include "core/tasks/Completes.h"
#include "data/ProtoInput.h"
#include "engine/scene/RectTransform.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/app/lifecycle/AppState.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewardinfo/TransactionSteps.h"
#include "game/frontend/shop/buying/BuyingStatusChecker.h"
#include "game/frontend/shop/buying/ShopClientCache.h"
#include "game/frontend/shop/buying/StoreCheckout.h"
#include "game/frontend/shop/dialogs/BuyGemsFrontendDialog.h"
#include "game/services/payments/session/VantorGamePayments.h"
#include "game/text/SwayLang.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/FlyingCurrencies.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/popups/WarningPopup.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/features/ShopFlags.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/platform/VexorTime.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/rewards/transactions/TransactionStep.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/shop/ShopSystem.h"
#include "logic/shop/purchases/PurchasingSystemV2.h"
#include "logic/shop/purchases/commands/PurchaseCommands.h"
#include "model/config/common.h"
#include "model/config/game.h"
#include "model/vantor.commands/shop.h"

namespace lumaro {

using enum PurchaseResultState;
using Answer = BuyingHelper::PurchaseResult;
using vantor::model::CurrencyAmountTO;

static constexpr const char* kBuyingChannel = "ShopV2";

// ---- Checking the price

Task<Answer> BuyingHelper::CanAffordOrShowDialog(
    Ptr<CurrencyAmountTO> money, IAPTrafficSource source, Callback<> onContinueAfterPurchase) {
  if (currencies->CanAfford(money.get())) co_return Answer::Success;
  const bool areGemsForSale = logic::ShopFlags(*featureFlags).NotEnoughGemsShowIAPPopup() && AreGemsForSale();
  if (money->currency() != currencies->HardCurrencyDefinition() || !areGemsForSale || !co_await GetBuyGemsDialog()) {
    ShowSimpleNotEnoughGemsPopup(*money);
    co_return Answer::Cancelled;
  }
  co_await ShowBuyGemsDialog(source, money->amount - currencies->ActualHardCurrencyAmount(), onContinueAfterPurchase);
  co_return currencies->CanAfford(money.get()) ? Answer::BoughtAndNowAffordable : Answer::Cancelled;
}

void BuyingHelper::ShowSimpleNotEnoughGemsPopup(const CurrencyAmountTO& money) {
  const int owned = currencies->GetActualValue(money.currency());
  const std::string text =
      SwayLang::GetTranslator("currency-not-enough")
          .Bind("currency", money.currency()->NameLoc())
          .Bind("amount", money.amount)
          .Bind("owned", owned)
          .Bind("required", money.amount - owned)
          .ToString();
  WarningPopup::Warn(*screenManager, text);
}

bool BuyingHelper::AreGemsForSale() const {
  return buyingStatusChecker->CanBuyInStore() && shopClientCache->HasGemProvidersInShop();
}

bool BuyingHelper::CanBuyMoreGemsFromBundlesPopup() const {
  return AreGemsForSale() && logic::ShopFlags(*featureFlags).CanPurchaseMoreGemsFromBundlesPopup() &&
         requirements->IsRequirementsMet(gameConfig->Config->ShowMoreBundlesInGameContinue.get());
}

Task<Ref<BuyGemsDialog>> BuyingHelper::GetBuyGemsDialog() {
  if (appStateMonitor->AppState() == AppStateType::RhythmGame)
    co_return co_await screenManager->GetScreen<BuyGemsDialog>();
  co_return co_await screenManager->GetScreen<BuyGemsFrontendDialog>();
}

Task<> BuyingHelper::ShowBuyGemsDialog(
    IAPTrafficSource source, int gemAmountRequired, Callback<> onContinueAfterPurchase) {
  const Ref<BuyGemsDialog> dialog = co_await GetBuyGemsDialog();
  if (!dialog || !dialog->CanEnter()) co_return;
  // The caller may hold an interaction lock. It is lifted for the dialog, until the player taps a buy button.
  const auto lifted = std::make_shared<LiftedInteractionLock>(&*interactionLocker);
  const std::weak_ptr<LiftedInteractionLock> whileOpen = lifted;
  auto resumeLock = [whileOpen] {
    if (const auto lift = whileOpen.lock()) lift->End();
  };
  dialog->Setup(source, gemAmountRequired, {{this, resumeLock}, onContinueAfterPurchase});
  co_await ShowUntilClosed(dialog);
  lifted->End();
  if (appStateMonitor->AppState() != AppStateType::Frontend) co_return;
  if (const Ref<CurrencyHUD> bar = co_await screenManager->GetScreen<CurrencyHUD>())
    bar->UpdateCurrencyToLastSeenValue(currencies->HardCurrencyDefinition());
}

// ---- Buying

Task<PurchaseResultV2> BuyingHelper::MakePurchase(
    logic::ShopPurchaseDataWrapper offer, IAPTrafficSource source, Callback<PurchaseResultV2> whileCovered) {
  Logger::InfoCh(kBuyingChannel, "Starting BuyingHelperV2 for:", offer.ToString());
  if (!buyingStatusChecker->IsShopEnabled()) co_return StoreCheckout::Refused(Fail_ShopSystemsDisabled);
  if (!offer.IsValid()) co_return StoreCheckout::Refused(Fail_PurchaseDataNotSetup);
  if (offer.IsIAP())
    co_return co_await checkout->BuyOffer(offer.IAPPurchaseData, GetIapTrafficSource(source), whileCovered);
  const std::string id = offer.GameCurrencyPurchaseData->id;
  if (co_await CanAffordOrShowDialog(offer.GameCurrencyPurchaseData->cost, source) != Answer::Success) {
    Logger::InfoCh(kBuyingChannel, "Can afford was cancelled. Not doing anything else. V2. id:", id);
    co_return PurchaseResultV2{Fail_Cancelled};
  }
  if (!purchasing->WhyNot(offer).empty()) co_return StoreCheckout::Refused(Fail_NoLongerForSale);
  auto audit = New<vantor::commands::MakeGameCurrencyPurchase_VexorAudit>(gameConfig->Root());
  audit->purchaseData = DeepCopy(*offer.GameCurrencyPurchaseData);
  const auto completed = co_await vexorClient->ExecuteInTurn<logic::CompleteGameCurrencyPurchaseEvent>(audit);
  if (!completed) {
    Logger::InfoCh(
        kBuyingChannel, "MakeGameCurrencyPurchase audit didn't return a result. Not doing anything else. V2. id:", id);
    co_return PurchaseResultV2{Fail_MakeGameCurrencyAuditError};
  }
  if (!completed->Transaction) {
    Logger::InfoCh(kBuyingChannel, "MakeGameCurrencyPurchase audit failed. Not doing anything else. V2. id:", id);
    co_return PurchaseResultV2{Fail_MakeGameCurrencyAuditFailed};
  }
  co_return PurchaseResultV2{Complete, completed->Transaction};
}

bool BuyingHelper::CanPurchaseItem(const logic::LegacyShopItem& shopItem) const {
  return shopSystem->CanPurchaseItemTemplate(
      shopItem.GetTemplate(), vexorTime->ExecutionTimestamp(),
      /*isIapAndPurchasingNow=*/false);
}

std::string BuyingHelper::GetCostDisplayString(const config::BasePurchasableTemplate* purchasable) {
  if (logic::Purchasables::IsIAP(purchasable))
    return gamePayments->GetLocalisedPrice(logic::Purchasables::GetIAPGameProductId(purchasable));
  const CurrencyAmountTO* cost = logic::Purchasables::GetCost(purchasable);
  return cost ? std::to_string(cost->amount) : "";
}

static void LogSteps(const logic::Transaction* transaction) {
  if (!transaction) return;
  Logger::InfoCh("Shop", "Transaction steps:");
  for (const Ref<logic::TransactionStep>& step : transaction->RawSteps())
    if (const auto* record = step->BaseStepTO()) Logger::InfoCh("Shop", " *", record->Type().ShortName());
}

Task<PurchaseResultV2> BuyingHelper::BuyShopItem(
    Ref<logic::LegacyShopItem> shopItem, IAPTrafficSource source, logic::RewardSource rewardSource) {
  if (!CanPurchaseItem(*shopItem)) co_return StoreCheckout::Refused(Fail_NoLongerForSale);
  const InteractionLock lock(*eventBus, "BuyShopItemHelper.BuyShopItem");
  buyItemStartDispatcher->Dispatch({});
  if (logic::Purchasables::IsIAP(shopItem->GetPurchasable())) {
    const PurchaseResultV2 result = co_await checkout->BuyShopItem(shopItem->GetTemplate(), source, rewardSource);
    LogSteps(result.Transaction.get());
    co_return result;
  }

  const Ptr<CurrencyAmountTO> cost = logic::Purchasables::GetCost(shopItem->GetPurchasable());
  if (co_await CanAffordOrShowDialog(cost, source) != Answer::Success) co_return PurchaseResultV2{Fail_Cancelled};
  auto audit = New<vantor::commands::BuyShopItem_VexorAudit>(gameConfig->Root());
  audit->ToBuy_id = shopItem->GetTemplate()->id;
  audit->RewardSource = rewardSource;
  const Ref<logic::Transaction> transaction = co_await vexorClient->ExecuteInTurn<logic::Transaction>(audit);
  LogSteps(transaction.get());
  if (!cost || cost->amount == 0)
    ftueTriggerDispatcher->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnAfterFreeShopItemBought));
  co_return PurchaseResultV2{transaction ? Complete : Fail_MakeGameCurrencyAuditError, transaction};
}

// ---- Rewards of a purchase

bool BuyingHelper::HasAnyPendingShopItemRewards() const {
  using enum logic::RewardSource;
  return !userTransactions->GetUnseenSteps<logic::GachaBoxTransactionStep>(ShopItemList).empty() ||
         !userTransactions->GetUnseenSteps<logic::GachaBoxTransactionStep>(SongRemoval).empty() ||
         !userTransactions->GetUnseenSteps<logic::FeaturedSongTransactionStep>(ShopItemList).empty() ||
         !transactionStepRewarderHelper->GetPositiveCurrencySteps().empty();
}

Task<> BuyingHelper::AnimateAndConsumeCurrencyTransactions(
    Ptr<config::CurrencyDefinition> currencyDefinition, Ref<RectTransform> from, Ref<RectTransform> to,
    Callback<int> showAmount) {
  if (!currencyDefinition) co_return;
  CurrencySteps steps = transactionStepRewarderHelper->GetPositiveCurrencySteps();
  std::erase_if(steps, [&](const Ref<logic::CurrencyTransactionStep>& step) {
    return step->Currency() != currencyDefinition.get();
  });
  if (steps.empty()) co_return;
  int before = std::numeric_limits<int>::max(), after = 0;
  for (const Ref<logic::CurrencyTransactionStep>& step : steps) {
    before = std::min(before, step->AmountBefore());
    after = std::max(after, step->AmountAfter());
  }
  auto count = [=](int, float share) { showAmount(before + int(std::nearbyint(float(after - before) * share))); };
  Completion<> landed;
  flyingCurrencies->AnimateCurrency(
      {.FlyingCurrencyDefinition = FlyingCurrencies::FlockFor(*currencyDefinition, after - before),
       .Source = from,
       .Destination = to,
       .OnElementFlightEnded = {this, count},
       .OnComplete = Completes(landed),
       .LockInteractions = true});
  co_await landed;
  showAmount(after);
  transactionStepRewarderHelper->SendTransactionStepsSeenAudit(steps);
}

}  // namespace lumaro
