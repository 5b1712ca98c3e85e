#include "game/frontend/shop/items/ShopItemElement_Legacy.h"

#include "core/collections/ListQueries.h"
#include "game/app/events/AutoDetach.h"
#include "game/frontend/rewards/iPurchaseResultsHandler.h"
#include "game/frontend/rewards/texts/ShopItemLocHelper.h"
#include "game/frontend/shop/buying/BuyingHelper.h"
#include "game/frontend/shop/buying/ShopItemPurchaseMessagePopupsV2.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/theme/Face.h"
#include "game/ui/time/TimeElement.h"
#include "logic/boxes/GachaBoxTemplateLogicExtensions.h"
#include "logic/campaign/UnlockSongProcess.h"
#include "logic/campaign/commands/SongSelectionCommands.h"
#include "logic/profile/UserBeatmaps.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/shop/ShopItem.h"
#include "logic/shop/ShopSystem.h"
#include "logic/shop/commands/ShopCommands.h"
#include "model/assets.h"
#include "model/config/beatmaps.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"

namespace lumaro {

logic::LegacyShopItem& ShopItemElement_Legacy::ShopItem() const { return Item<logic::LegacyShopItem>(); }

void ShopItemElement_Legacy::OnInjected() {
  BaseShopItemElement::OnInjected();
  auto refresh = [this](const auto&) {
    if (BaseShopItem()) Refresh();
  };
  AutoSignalDetach::Add(*buyCompleteEvent, {this, refresh}, *this);
  AutoSignalDetach::Add(*likedBeatmapsUpdatedEvent, {this, refresh}, *this);
  AutoSignalDetach::Add(*beatmapUnlockedEvent, {this, refresh}, *this);
}

void ShopItemElement_Legacy::Refresh() {
  const logic::LegacyShopItem& item = ShopItem();
  const config::ShopItemTemplate& row = *item.GetTemplate();
  const config::ShopItemVisualTemplate* visual = row.ItemVisual();
  const config::BaseRewardCollectionTemplate* rewards = logic::Purchasables::GetRewards(item.GetPurchasable());
  if (!visual || !rewards) return SetState("ShowBuyButton", false);

  const config::HardGatePassRewardTemplate* pass =
      logic::BaseRewardTemplateExtensions::TryGetHardGateReward(rewards->Rewards);
  const std::string passTime = pass ? TimeElement::GenerateTextForTimeSpan(pass->duration()).ToString() : "";
  SetTitle(shopItemLocHelper->GetTitleLoc(item).ToString());
  if (subTitle) subTitle->SetLoc(shopItemLocHelper->GetSubtitleLoc(item).Bind("time", passTime));
  if (footerText) footerText->SetLoc(shopItemLocHelper->GetFooterLoc(item));
  if (specialBanner) {
    specialBanner->Owner()->SetActive(visual->SpecialDisplayBannerTextLoc() != nullptr);
    specialBanner->SetText(Lang::Tran(visual->SpecialDisplayBannerTextLoc()));
  }
  SetImage(visual->BundleBoxImage() ? visual->BundleBoxImage() : visual->DefaultImage());
  SetCurrencyRewards(rewards->Rewards);
  SetHardGateDuration(rewards->Rewards);
  ShowSongs();

  const bool showsTimer = !row.HideEndTime || !WithinMaxPurchases();
  SetState("ShowTimer", showsTimer);
  SetExpiryTime(showsTimer ? item.ExpiryTime() : std::nullopt,
                visual->ShowTimerExpiringAnimation ? std::optional(visual->ShowTimerExpiringFromEnd()) : std::nullopt);
  SetPurchasesLimits(row.MaximumPurchaseCount, item.ItemTO().TimesPurchased);
  UpdateBuyButtonState();
}

BaseShopItemElement::Beatmaps ShopItemElement_Legacy::FeaturedBeatmaps() const {
  Beatmaps featured;
  if (const logic::model::BaseRewardCollectionTO* rewards = ShopItem().GetPrecalculatedRewards())
    for (const logic::model::BaseRewardTO& reward : rewards->Rewards)
      if (const auto* songs = As<const logic::model::FeaturedSongRewardTO>(&reward); songs && songs->BeatmapSelection)
        for (config::BeatmapTemplate* song : songs->BeatmapSelection->beatmaps()) featured.push_back(song);
  return featured;
}

// A box that chooses its songs when it is opened has none yet.
static int GetPullCount(const logic::model::GachaBoxTO& box) {
  if (box.beatmapSelection && !box.beatmapSelection->beatmaps_id.empty())
    return int(box.beatmapSelection->beatmaps_id.size());
  return logic::BoxTests::IsFilledWhenOpened(box.box()) && box.box()->BeatmapPicker
             ? box.box()->BeatmapPicker->PullCount
             : 0;
}

void ShopItemElement_Legacy::ShowSongs() {
  const logic::model::GachaBoxRewardTO* reward = ShopItem().GetFirstGachaBoxReward();
  const logic::model::GachaBoxTO* box = reward ? reward->GachaBox.get() : nullptr;
  const Beatmaps featured = FeaturedBeatmaps();
  const Beatmaps pool = !box ? featured : box->beatmapSelection ? box->beatmapSelection->beatmapPool() : Beatmaps();
  const bool isWishlistBox = logic::BoxTests::TestIsWishlistBox(box);
  const int pullCount = box ? GetPullCount(*box) : 0;
  SetState("ShowFeaturedSong", !featured.empty());
  SetState("ContainsWishListBox", isWishlistBox);
  SetTotalSongPullCount(pullCount);
  SetBeatmaps(pool, {.IsWishlistBox = isWishlistBox, .Featured = featured});
  if (!featured.empty()) onFocusAudioBeatmap = featured[0];
  if (!totalSongCountText) return;
  const int unowned =
      NumberOf(pool, [this](const config::BeatmapTemplate* song) { return !userBeatmaps->IsOwned(song); });
  totalSongCountText->SetLoc(
      SwayLang::GetTranslator("shopitem-gachabox-totalsongcountpool")
          .Bind("selectionCount", pullCount)
          .Bind("amount", unowned));
}

bool ShopItemElement_Legacy::WithinMaxPurchases() const { return ShopItem().WithinMaxPurchases(); }

bool ShopItemElement_Legacy::CanBeBought() const {
  const bool isOwned =
      Exists(FeaturedBeatmaps(), [this](const config::BeatmapTemplate* song) { return userBeatmaps->IsOwned(song); });
  return WithinMaxPurchases() && !isOwned;
}

void ShopItemElement_Legacy::UpdateBuyButtonState() {
  const config::BasePurchasableTemplate* purchasable = ShopItem().GetPurchasable();
  if (logic::Purchasables::IsIAP(purchasable)) SetStorePrice(logic::Purchasables::GetIAPGameProductId(purchasable));
  else SetCost(Ptr(logic::Purchasables::GetCost(purchasable)));
  const bool canBuy = CanBeBought() && !shopSystem->NeedsMoreWishes(ShopItem());
  if (!canBuy) SetBuyButtonsInteractable(false);
  SetState("ShowBuyButton", canBuy);
  SetState("MaxPurchaseLimitReached", !CanBeBought());
}

assets::EngineAsset* ShopItemElement_Legacy::DetailsDialog() const {
  const config::ShopItemVisualTemplate* visual = ShopItem().GetTemplate()->ItemVisual();
  return visual && ShopItem().GetFirstBeatmapSelection() && buyingHelper->CanPurchaseItem(ShopItem())
             ? visual->PreviewDialogAsset()
             : nullptr;
}

// ---- Buying

logic::RewardSource ShopItemElement_Legacy::GetRewardSource() const { return logic::RewardSource::ShopItemList; }

Task<PurchaseResultV2> ShopItemElement_Legacy::Buy() {
  if (purchaseResultsHandler && purchaseResultsHandler->HandleIssueWithUpcomingPurchase(ShopItem()))
    co_return PurchaseResultV2{};
  co_return co_await buyingHelper->BuyShopItem(&ShopItem(), TrafficSource, GetRewardSource());
}

void ShopItemElement_Legacy::ShowResult(const PurchaseResultV2& result) {
  if (!result.PurchaseComplete()) return messagePopups->ShowMessagePopupFor(result);
  if (!ShouldShowRewardsTask) return;
  const Ref<BaseShopItemElement> self = this;
  coroutineRunner->StartCoroutine(
      purchaseResultsHandler->ShowRewardsTask(BaseShopItem(), self ? CurrencySourceTransform() : nullptr, {}));
}

}  // namespace lumaro
