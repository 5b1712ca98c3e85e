#include "game/frontend/events/totaliser/ShopItemElement_TotaliserEventBooster.h"

#include "game/frontend/events/totaliser/LiveOpsTotaliserEventsFrontEnd.h"
#include "game/frontend/navigation/MainMenuModel.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/FlyingCurrencies.h"
#include "game/ui/images/EventHeaderElement.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/rewards/transactions/TransactionStep.h"
#include "logic/shop/offers/EventShops.h"
#include "model/assets.h"
#include "model/config/game.h"
#include "model/config/requirements.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"

namespace lumaro {

static constexpr float kLongestPresentation = 5;  // seconds

// Returns the reward in the booster currency. If there is none, returns the first reward that is not gems, or else any
// currency.
static const config::CurrencyRewardTemplate* BoosterRewardOf(
    const List<config::BaseRewardTemplate>& rewards, const config::CurrencyDefinition* boosters,
    const config::CurrencyDefinition* gems) {
  using Templates = logic::BaseRewardTemplateExtensions;
  if (const auto* reward = boosters ? Templates::TryGetCurrencyReward(rewards, boosters) : nullptr) return reward;
  if (const auto* reward = Templates::TryGetCurrencyRewardWithIgnores(rewards, nullptr, gems)) return reward;
  return Templates::TryGetCurrencyReward(rewards, nullptr);
}

void ShopItemElement_TotaliserEventBooster::Refresh() {
  auto& item = Item<logic::EventShopItem>();
  const auto* event = liveOpsEvents->FindTyped<logic::LiveOpsTotaliserEvent>(item.Event.get());
  if (!event) return SetBuyButtonsInteractable(false);
  const config::CurrencyRewardTemplate* booster = BoosterRewardOf(
      event->Template().boosterShopRewards, event->Settings().boostersCurrency(),
      gameConfig->CommonCurrencies->HardCurrency());
  boostRewardAmount = booster ? booster->Amount : 0;

  if (header) header->Setup(event->BaseTemplate());
  SetTitle(SwayLang::GetTranslator("totaliserevent-boostbundledialog-songboostcount")
               .Bind("BoostCount", boostRewardAmount)
               .ToString());
  if (pointMultiplierText)
    pointMultiplierText->SetLoc(
        SwayLang::GetTranslator("totaliserevent-boostbundledialog-boostmultipliercount")
            .Bind("Multiplier", Lang::Number(event->Settings().boosterPointsMultiplier).ToString()));
  SetCurrencyRewards(event->Template().boosterShopRewards, booster ? booster->Currency() : nullptr);
  SetHardGateDuration(event->Template().boosterShopRewards);
  SetExpiryTime(item.ExpiryTime());
  SetPurchasesLimits(event->Template().boosterShopMaxPurchases, item.GetNumberOfPurchases());
  SetCost(item.PurchaseDataWrapper());
}

void ShopItemElement_TotaliserEventBooster::StartBuying() {
  if (!Item<logic::EventShopItem>().HasExpired()) BaseShopItemElement::StartBuying();
}

void ShopItemElement_TotaliserEventBooster::ShowResult(const PurchaseResultV2& result) {
  BaseShopItemElement::ShowResult(result);
  if (!result.PurchaseComplete()) return;
  if (onPurchased) coroutineRunner->StartCoroutine(ReportWhenPresented(result.Transaction));
  if (mainMenuModel->ActiveTab() != MainMenuModel::Tab::Events) coroutineRunner->StartCoroutine(ShowToast());
}

// This element can be destroyed while the picture loads.
Task<> ShopItemElement_TotaliserEventBooster::ShowToast() {
  const Ref<ToasterManager> toaster = &*toasterManager;
  const std::string title = Lang::Tran(toasterTitleLoc);
  const std::string message =
      SwayLang::GetTranslator(toasterMessageLoc).Bind("BoostCount", boostRewardAmount).ToString();
  const Ref<Sprite> picture = co_await engineFactory->Load<Sprite>(assetsConfig->GetAssetById(toasterImage));
  toaster->AddToQueue(title, message, /*analyticsUIViewId=*/{}, picture);
}

// Waits until the purchased currencies have been animated. The purchase handler marks each one as seen when its
// animation starts.
Task<> ShopItemElement_TotaliserEventBooster::ReportWhenPresented(Ref<logic::Transaction> transaction) {
  InteractionLock lock(*eventBus, "ShopItemElement_TotaliserEventBooster");
  for (float waited = 0; waited < kLongestPresentation; waited += FrameClock::Current().DeltaTime()) {
    co_await NextFrame();
    const bool hasUnseenMoney =
        !transaction->FindStepsForType<logic::CurrencyTransactionStep>(config::YesNoAny::No).empty();
    if (!hasUnseenMoney && !flyingCurrencies->AnimatingCurrencies()) break;
  }
  lock.End();
  onPurchased();
}

void ShopItemElement_TotaliserEventBooster::OnInformationButtonClicked() {
  if (auto* event = liveOpsEvents->FindTyped<logic::LiveOpsTotaliserEvent>(Item<logic::EventShopItem>().Event.get()))
    coroutineRunner->StartCoroutine(totaliserEventsFrontEnd->ShowBoostBundle(event, /*backAvailable=*/true));
}

}  // namespace lumaro
