#include "game/frontend/shop/buying/ShopItemPurchaseHandlerV2.h"

#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/rewardinfo/CurrencyCollector.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewardinfo/TransactionSteps.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "game/frontend/shop/buying/ShopItemPurchaseMessagePopupsV2.h"
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "game/ui/input/InteractionLock.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/rewards/transactions/TransactionStep.h"
#include "logic/shop/ShopItem.h"
#include "model/config/requirements.h"

namespace lumaro {

static constexpr const char* kPurchaseLock = "ShopItemPurchaseHandling";

static bool ContainsSongUnlocks(const logic::Transaction& transaction) {
  return !transaction.FindStepsForType<logic::SongAddedTransactionStep>(config::YesNoAny::No).empty();
}

bool ShopItemPurchaseHandlerV2::HandlePurchaseResultBeforeTransitionComplete(const PurchaseResultV2& result) {
  return result.PurchaseComplete() && ContainsSongUnlocks(*result.Transaction);
}

TaskHandle ShopItemPurchaseHandlerV2::HandlePurchaseResult(
    const Ref<BaseShopItemElement>& element, const PurchaseResultV2& result) {
  if (result.PurchaseComplete())
    return coroutineRunner->StartCoroutine(HandleSuccessfulPurchaseCoroutine(element, result.Transaction));
  if (result.State == PurchaseResultState::Pending) {
    if (element) itemPurchased->Dispatch({element->BaseShopItem()->UniqueShopId(), /*PurchaseSuccess=*/false});
    contentsRequiresRefresh->Dispatch({});
  }
  messagePopupsV2->ShowMessagePopupFor(result);
  return {};
}

Task<> ShopItemPurchaseHandlerV2::HandleSuccessfulPurchaseCoroutine(
    Ref<BaseShopItemElement> element, Ref<logic::Transaction> transaction) {
  InteractionLock lock(*eventBus, kPurchaseLock);
  CurrencySteps spent = Held(transaction->FindStepsForType<logic::CurrencyTransactionStep>(config::YesNoAny::No));
  std::erase_if(spent, [](const Ref<logic::CurrencyTransactionStep>& step) { return step->AmountGained() >= 0; });
  co_await currencyCollector->SpendCurrencies(
      element ? element->CurrencySourceTransform() : nullptr, spent,
      /*waitUntilComplete=*/true);
  transactionStepRewarderHelper->SendTransactionStepsSeenAudit(spent);
  if (element && element->CloseDialogAfterPurchase(*transaction))
    itemPurchased->Dispatch({element->BaseShopItem()->UniqueShopId(), /*PurchaseSuccess=*/true});
  const bool isPresentedByItem = element && element->TryRunPurchaseCompletedCustomFlow(transaction);
  lock.End();
  if (isPresentedByItem) co_return;

  if (ContainsSongUnlocks(*transaction) && !mainMenuController->SongFlowActive()) {
    mainMenuController->ShowSilently = true;
    co_return co_await mainMenuController->StartPlaySongFlow(
        /*forced=*/false, PlaySongScreen_TransitionInType::ForceShowRewards);
  }
  // The shop changes while the rewards cover it.
  const TaskHandle presentation =
      coroutineRunner->StartCoroutine(genericRewardProcess->ShowRewardsProcess({.Transaction = transaction}));
  contentsRequiresRefresh->Dispatch({});
  co_await presentation;
}

}  // namespace lumaro
