#include "game/frontend/promos/purchases/ShopHomePopups.h"

#include "core/collections/ListQueries.h"
#include "core/tasks/Waiting.h"
#include "game/config/AppConfig.h"
#include "game/frontend/home/FreeMoment.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/promos/purchases/FrontEndPurchaseResultsHandler.h"
#include "game/frontend/promos/purchases/ShopBundleMenuTabBubble.h"
#include "game/frontend/rewardinfo/texts/IAPRewardTextGenerator.h"
#include "game/frontend/shop/ShopScreenController.h"
#include "game/frontend/shop/buying/BuyingHelper.h"
#include "game/frontend/shop/buying/BuyingStatusChecker.h"
#include "game/frontend/shop/buying/ShopItemPurchaseHandlerV2.h"
#include "game/frontend/shop/buying/ShopItemPurchaseMessagePopupsV2.h"
#include "game/frontend/shop/dialogs/ShopBundleFullscreenDialog.h"
#include "game/services/payments/session/RestoredIAPQueue.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/GameCanvas.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/screens/UIDialog.h"
#include "logic/features/ShopFlags.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/requirements/Requirements.h"
#include "logic/shop/ShopItem.h"
#include "logic/shop/ShopRoosters.h"
#include "logic/shop/ShopSubSystems.h"
#include "logic/shop/ShopSystem.h"
#include "logic/shop/purchases/commands/PurchaseCommands.h"
#include "logic/utilities/VantorTime.h"
#include "model/assets.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/config/onboarding.h"
#include "model/vantor.commands/profile.h"
#include "model/vantor.commands/shop.h"

namespace lumaro {

using logic::LegacyShopItem;

void ShopHomePopups::OnInjected() {
  popups->Add(HomePopup::PendingPurchases, {this, &ShopHomePopups::TryShowPendingRewards});
  popups->Add(HomePopup::RestoredPurchases,
              {this, [this](Callback<> next) { return TryShowRestoredPurchase({this, [next](Goods) { next(); }}); }});
  popups->Add(HomePopup::DroppedPurchase,
              {this, [this](Callback<> next) { return messages->ShowPurchaseDropped(std::move(next)); }});
  popups->Add(HomePopup::ShopAlerts, {this, &ShopHomePopups::TryShowOffer});
  popups->Add(HomePopup::ShopAlerts, {this, &ShopHomePopups::TryShowItem});
  popups->Idle.Add(this, &ShopHomePopups::ShowShopTabItem);
  for (Signal<>* end : {&popups->Completed, &popups->TakenOver})
    end->Add({this, [this] { triedPendingRewards = false; }});
  restored->Changed.Add({this, [this] { coroutineRunner->StartCoroutine(ShowWhatHasArrived()); }});
}

// ---- Purchases

Task<> ShopHomePopups::ShowWhatHasArrived() {
  const bool hasClaim = !restored->ProductsClaimed.empty();
  if (hasClaim) Logger::InfoCh("Game", "MainMenu received IAPProductsClaimedEvent");
  if (!std::exchange(restored->IsAwaited, false)) co_await freeMoment->Wait();
  if (shopScreenController->Active()) {
    // If a task is telling already, it also tells of this purchase.
    if (tellingInShop.Done()) tellingInShop = coroutineRunner->StartCoroutine(ShowInShop());
    co_return;
  }
  if (playSongScreenController->Active() && !playSongScreenController->IsActiveAndAnimating())
    popups->ShowPostTransitionPopupsIfNotAlready();
  else if (hasClaim)
    Logger::InfoCh("Game", "Not playing IAP claimed rewards because the play song screen is active and animating.");
}

// The player waits for the purchase there, and would otherwise buy it again.
Task<> ShopHomePopups::ShowInShop() {
  while (shopScreenController->Active()) {
    Completion<Goods> closed;
    if (!TryShowRestoredPurchase({this, [closed](Goods goods) mutable { closed.Set(goods); }})) break;
    // Presented like an offer that was bought a moment ago. A song leads home, which shows the messages that are left.
    if (const Goods goods = co_await closed)
      co_await purchases->HandlePurchaseResult(nullptr, {PurchaseResultState::Complete, goods});
    co_await freeMoment->Wait();
  }
}

template <class T>
static T TakeFirst(std::vector<T>& queue) {
  T first = std::move(queue.front());
  queue.erase(queue.begin());
  return first;
}

bool ShopHomePopups::TryShowRestoredPurchase(Callback<Goods> closed) {
  if (!restored->HasNews()) return false;
  if (logic::ShopFlags(*featureFlags).PendingIAPClaimDialogClosesAllOthers())
    coroutineRunner->StartCoroutine(gameCanvas->CloseAllDialogs());
  const auto closedWith = [this, closed](Goods goods) { return Callback<>(this, [=] { closed(goods); }); };
  if (!restored->ProductsClaimed.empty()) {
    purchaseResults->ShowIAPProductsClaimedPopup(std::exchange(restored->ProductsClaimed, {}), closedWith(nullptr));
  } else if (!restored->QueuedRestoredIAPs.empty()) {
    const logic::CompleteIAPPurchaseEvent offer = TakeFirst(restored->QueuedRestoredIAPs);
    if (offer.IsSuccessful()) {
      const std::string goods = IAPRewardTextGenerator::GetRewardText(std::vector{offer.Transaction});
      messages->ShowIAPRestoredPopup(goods, closedWith(offer.Transaction));
    } else {
      messages->ShowCouldNotComplete(closedWith(nullptr));
    }
  } else {
    restored->QueuedIAPErrors.clear();  // one message is enough for all errors
    messages->ShowCouldNotComplete(closedWith(nullptr));
  }
  return true;
}

bool ShopHomePopups::TryShowPendingRewards(Callback<> next) {
  if (!buyingHelper->HasAnyPendingShopItemRewards() || std::exchange(triedPendingRewards, true)) return false;
  coroutineRunner->StartCoroutine(purchaseResults->ShowAnyPendingShopItemRewards(next));
  return true;
}

// ---- Offers

bool ShopHomePopups::MeetsRequirementToShowAlerts() const {
  return !AppProfile::IsMarketingBuild() && buyingStatusChecker->IsShopEnabled() &&
         requirements->IsRequirementsMet(gameConfig->ShopSettings->mainMenuPopupsRequirement());
}

bool ShopHomePopups::TryShowOffer(Callback<> next) {
  if (!MeetsRequirementToShowAlerts()) return false;
  const logic::ShopAlertResult alert = shopSubSystems->FindAlertToShowNow();
  if (!alert.Exists() || alert.Type != logic::ShopAlertType::FullScreen) return false;
  if (!alert.Prefab) {
    Logger::Error(logic::ErrorCodes::ShopAlerts_PrefabMissing, "Full screen bundle dialog asset is null for",
                  alert.ShopItem->UniqueShopId());
    return false;
  }
  auto audit = New<vantor::commands::MarkSeenStringDatedRooster_VexorAudit>(gameConfig->Root());
  audit->key = logic::ShopSubSystemRoosters::GetRoosterStringFor(*alert.ShopItem, alert.Type);
  audit->set_date(time->Timestamp());
  vexorClient->Execute(audit);
  ShowFullscreen(alert.Prefab.get(), alert.ShopItem, next);
  return true;
}

Ref<LegacyShopItem> ShopHomePopups::TakeItemWithAlert(bool config::ShopItemTemplate::* wantsIt) {
  if (!MeetsRequirementToShowAlerts() || !requirements->IsRequirementsMet(gameConfig->FtueConfig->shopEnabledReq()))
    return nullptr;
  const Ref<LegacyShopItem> item =
      Find(shopSystem->GetShopItemsWithAlertsToShow(),
           [&](const Ref<LegacyShopItem>& each) { return each->GetTemplate()->*wantsIt; });
  if (!item) return nullptr;
  auto audit = New<vantor::commands::SetShopItemAlertShownDate_VexorAudit>(gameConfig->Root());
  audit->shopItemId_id = item->GetTemplate()->id;
  audit->set_time(time->TimestampWithoutCheatTime());
  vexorClient->Execute(audit);
  return item;
}

bool ShopHomePopups::TryShowItem(Callback<> next) {
  const Ref<LegacyShopItem> item = TakeItemWithAlert(&config::ShopItemTemplate::showOnHomescreenDialog);
  if (!item) return false;
  const config::ShopItemVisualTemplate* visual = item->GetTemplate()->ItemVisual();
  assets::EngineAsset* own = visual ? visual->HomeScreenDialogAsset() : nullptr;
  ShowFullscreen(own ? own : gameConfig->UIConfig->Screens->ShopBundleFullscreenDialog(), item, next);
  return true;
}

// After a purchase, no more popups are shown until the home screen opens again, because the rewards are being
// presented.
void ShopHomePopups::ShowFullscreen(assets::EngineAsset* look, const Ref<logic::IShopItem>& item, Callback<> next) {
  engineFactory->InstantiateUIDialog<ShopBundleFullscreenDialog>(
      look, {this, [this, item, next](ShopBundleFullscreenDialog* dialog) {
               if (!dialog) {
                 if (next) next();
                 return;
               }
               dialog->Populate(item, next);
               dialog->OnDialogClose.Add({this, [this](UIDialog*) { popups->FinishedPostTransitionPopups(); }});
               dialog->Enter();
             }});
}

void ShopHomePopups::ShowShopTabItem() {
  const Ref<LegacyShopItem> item = TakeItemWithAlert(&config::ShopItemTemplate::showOnHomescreenBubble);
  if (!item) return;
  const auto show = [item](ShopBundleMenuTabBubble* bubble) {
    if (!bubble) return;
    bubble->Populate(item);
    if (bubble->CanEnter()) bubble->Enter();
  };
  screenManager->RequestScreen<ShopBundleMenuTabBubble>({this, show}, /*lockInput=*/false);
}

}  // namespace lumaro
