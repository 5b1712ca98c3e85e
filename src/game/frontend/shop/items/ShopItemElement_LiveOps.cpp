#include "game/frontend/shop/items/ShopItemElement_LiveOps.h"

#include "core/collections/ListQueries.h"
#include "game/config/values/Colours.h"
#include "game/config/values/Gradients.h"
#include "game/frontend/shop/buying/BuyingStatusChecker.h"
#include "game/frontend/shop/items/ShopItemElement_LiveOpsCards.h"
#include "game/text/Lang.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/images/ContextImages.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/shop/ShopItem.h"
#include "logic/shop/bundles/LiveOpsBundlesSystem.h"
#include "model/assets.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"
#include "model/liveopsbundleconfig.h"
#include "model/vantor.model.h"
#include "model/vantor.model/rewards.h"

namespace lumaro {

using Rewards = logic::BaseRewardTOExtensions;

void ShopItemElement_LiveOps::Refresh() {
  auto& item = Item<logic::LiveOpsBundleShopItem>();
  const liveopsbundleconfig::BaseLiveOpsBundleTemplate& bundle = *item.Template;
  const logic::ShopPurchaseDataWrapper purchase = item.PurchaseDataWrapper();
  const vantor::model::PlayerPurchasingItemTO* begun =
      purchase.IsIAP() ? purchases->GetTrackedPurchase(purchase.IAPPurchaseData->id) : nullptr;
  const auto rewards =
      begun ? begun->PreCalculatedRewards : liveOpsBundlesSystem->GetRewards(item, logic::RewardSource::Unknown);

  SetTitle(Lang::Tran(bundle.title));  // `title` is a translation id, or else the text itself
  if (image && bundle.shopImage) image->SetImage({.streamingImage = bundle.shopImage});
  if (previewImage && bundle.shopPreviewImage) previewImage->SetImage({.streamingImage = bundle.shopPreviewImage});
  SetExpiryTime(item.ExpiryTime(), gameConfig->LiveOpsBundleSettings->showTimerExpiringFromEnd());
  SetPurchasesLimits(1, 0);
  SetCost(purchase);
  SetupBundleBackgroundFill();
  if (liveOpsCardsElement) liveOpsCardsElement->Populate(item);
  else if (const auto* cards = As<const liveopsbundleconfig::CardsLiveOpsBundleTemplate>(&bundle))
    SetRewards(cards->rewards);
  if (const auto* generic = As<const liveopsbundleconfig::GenericLiveOpsBundleTemplate>(&bundle))
    SetRewards(generic->rewards);
  if (!rewards) return;

  ShowSongs(*rewards, /*isPurchaseInProgress=*/begun != nullptr);
  SetHardGateDuration(Rewards::GetUnlimitedPlayDuration(rewards->Rewards));
  if (!hardCurrencyReward) return;
  const config::CurrencyDefinition* gems = gameConfig->CommonCurrencies->HardCurrency();
  const int amount = Rewards::GetCurrencyAmount(rewards->Rewards, gems);
  hardCurrencyReward->Owner()->SetActive(amount > 0);
  hardCurrencyReward->Initialise(gems, amount);
}

void ShopItemElement_LiveOps::ShowSongs(
    const vantor::model::BaseRewardCollectionTO& rewards, bool isPurchaseInProgress) {
  const Beatmaps given = Rewards::GetBeatmapRewards(rewards.Rewards).Beatmaps();
  const bool isDeluxe = Exists(
      given, [this](const config::BeatmapTemplate* song) { return logic::TestIsProMode(song, featureFlags.get()); });
  const Beatmaps pool = Rewards::GetBeatmapRewardPool(rewards.Rewards).Beatmaps();
  const bool isDrawn = pool.size() > given.size();  // otherwise the player gets all the songs that are shown
  SetTotalSongPullCount(int(given.size()), isDeluxe, isDrawn ? nullptr : "shopitem-gachabox-totalsongpulls");
  SetupCarousel(pool);
  if (!songListElement) return;
  const auto poolOf = [this](auto& box) { return gachaBoxSystem->CalculateFullBeatmapPool(box); };
  SetupSongList(
      isPurchaseInProgress && !pool.empty() ? pool : Rewards::GetFullBeatmapPool(rewards.Rewards, poolOf).Beatmaps());
}

// The colours of the carousel's song are visible where the bundle's own background is transparent.
void ShopItemElement_LiveOps::SetupBundleBackgroundFill() {
  const liveopsbundleconfig::BaseLiveOpsBundleTemplate& bundle = *Item<logic::LiveOpsBundleShopItem>().Template;
  const Color top = GetColorFromInt(bundle.backgroundFillTopColor);
  const Color bottom = GetColorFromInt(bundle.backgroundFillBottomColor);
  SetBundleSongGradientVisible(top.a < 1 || bottom.a < 1);
  SetBackgroundVerticalGradient(
      top.a > 0 || bottom.a > 0 ? std::optional(CreateBlendGradient(bottom, top)) : std::nullopt);
}

bool ShopItemElement_LiveOps::IsGenericBundle() const {
  return As<const liveopsbundleconfig::GenericLiveOpsBundleTemplate>(
             Item<logic::LiveOpsBundleShopItem>().Template.get()) != nullptr;
}

bool ShopItemElement_LiveOps::HasInformation() const {
  return IsGenericBundle() ? messagePopups->CanShowDropRateInfoDialog() : BaseShopItemElement::HasInformation();
}

bool ShopItemElement_LiveOps::CanOpenDetailsNow() const {
  return !BaseShopItem()->PurchaseDataWrapper().IsIAP() || buyingStatusChecker->IsPaymentsSystemReady();
}

void ShopItemElement_LiveOps::OnInformationButtonClicked() {
  if (IsGenericBundle()) messagePopups->ShowGachaBoxDropRateInfoDialog();
  else BaseShopItemElement::OnInformationButtonClicked();
}

assets::EngineAsset* ShopItemElement_LiveOps::DetailsDialog() const {
  return Item<logic::LiveOpsBundleShopItem>().ShopDetailsDialogPrefab.get();
}

}  // namespace lumaro
