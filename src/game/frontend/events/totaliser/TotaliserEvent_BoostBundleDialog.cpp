#include "game/frontend/events/totaliser/TotaliserEvent_BoostBundleDialog.h"

#include "core/text/CharUtils.h"
#include "game/frontend/events/totaliser/ShopItemElement_TotaliserEventBooster.h"
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "game/text/SwayText.h"
#include "game/ui/widgets/TimeElement.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/shop/offers/EventShops.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

void TotaliserEvent_BoostBundleDialog::Setup(
    logic::LiveOpsTotaliserEvent& event, const Ref<logic::EventShopItem>& item, bool backAvailable) {
  SetEvent(event);
  boostShopItem = item;
  if (state) state->SetStateActive("backAvailable", backAvailable);
  ShowOtherRewards();
  shopItemElement->AutoTryShowRooster = false;
  shopItemElement->Populate(item);
  Cast<ShopItemElement_TotaliserEventBooster>(shopItemElement)->onPurchased = {
      this, [this] {
        if (CanClose()) Close();
      }};
}

void TotaliserEvent_BoostBundleDialog::ShowOtherRewards() {
  using Rewards = logic::BaseRewardTemplateExtensions;
  const auto& rewards = EventAs<logic::LiveOpsTotaliserEvent>().Template().boosterShopRewards;
  const auto* gems = Rewards::TryGetCurrencyReward(rewards, gameConfig->CommonCurrencies->HardCurrency());
  const auto* pass = Rewards::TryGetHardGateReward(rewards);
  if (numberOfGemsText) {
    numberOfGemsText->Owner()->SetActive(gems != nullptr);
    numberOfGemsText->SetLoc(
        SwayLang::GetTranslator("totaliserevent-boostbundledialog-gems").Bind("GemCount", gems ? gems->Amount : 0));
  }
  if (minsOfUnlimitedPlayText) {
    minsOfUnlimitedPlayText->Owner()->SetActive(pass != nullptr);
    const std::string duration =
        ToUpper(TimeElement::GenerateTextForTimeSpan(pass ? pass->duration() : TimeSpan()).ToString());
    minsOfUnlimitedPlayText->SetLoc(SwayLang::GetTranslator("totaliserevent-boostbundledialog-unlimitedplay")
                                        .Bind("UnlimitedPlayDuration", duration));
  }
}

void TotaliserEvent_BoostBundleDialog::OnUpdate() {
  if (!boostShopItem || !state) return;
  const int most = EventAs<logic::LiveOpsTotaliserEvent>().Template().boosterShopMaxPurchases;
  const bool isOver = boostShopItem->HasExpired();
  const bool isSoldOut = most > 0 && boostShopItem->GetNumberOfPurchases() >= most;
  state->SetStateActive("bundleAvailable", !isOver && !isSoldOut);
  state->SetStateActive("bundleUnavailable", !isOver && isSoldOut);
  state->SetStateActive("bundleEventEnding", isOver);
}

}  // namespace lumaro
