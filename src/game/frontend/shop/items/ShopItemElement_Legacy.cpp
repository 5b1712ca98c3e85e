#include "game/frontend/shop/items/ShopItemElement_Legacy.h"

#include "core/collections/ListQueries.h"
#include "game/app/events/AutoDetach.h"
#include "game/config/values/Gradients.h"
#include "game/frontend/rewardinfo/elements/GachaBoxExtensions.h"
#include "game/frontend/rewardinfo/iPurchaseResultsHandler.h"
#include "game/frontend/rewardinfo/texts/ShopItemLocHelper.h"
#include "game/frontend/shop/buying/BuyingHelper.h"
#include "game/frontend/shop/buying/BuyingStatusChecker.h"
#include "game/frontend/shop/buying/ShopItemPurchaseMessagePopupsV2.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/frontend/songinfo/SongTagElements.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/TimeElement.h"
#include "logic/campaign/boxes/GachaBoxTemplateLogicExtensions.h"
#include "logic/campaign/commands/SongSelectionCommands.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/shop/ShopItem.h"
#include "logic/shop/ShopSystem.h"
#include "logic/shop/commands/ShopCommands.h"
#include "model/assets.h"
#include "model/config/beatmaps.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"
#include "model/vantor.model/rewards.h"

namespace lumaro {

logic::LegacyShopItem& ShopItemElement_Legacy::ShopItem() const { return Item<logic::LegacyShopItem>(); }

void ShopItemElement_Legacy::OnInjected() {
  BaseShopItemElement::OnInjected();
  auto refresh = [this](const auto&) { RefreshUnlessBuying(); };
  AutoSignalDetach::Add(*buyCompleteEvent, {this, refresh}, *this);
  AutoSignalDetach::Add(*likedBeatmapsUpdatedEvent, {this, refresh}, *this);
  AutoSignalDetach::Add(*beatmapUnlockedEvent, {this, refresh}, *this);
}

static bool ShowsDefaultImage(const config::ShopItemVisualTemplate& visual) {
  return visual.DefaultImage() && !visual.BundleBoxImage();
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
  for (const Ref<SwayText>& extra : extraTitles) extra->SetLoc(shopItemLocHelper->GetTitleLoc(item));
  for (const Ref<SwayText>& extra : extraSubTitles)
    extra->SetLoc(shopItemLocHelper->GetSubtitleLoc(item).Bind("time", passTime));
  if (debug_flatListOfRewards) debug_flatListOfRewards->SetLocalisedText(DebugGetFlatListOfRewardsText());
  if (footerText) footerText->SetLoc(shopItemLocHelper->GetFooterLoc(item));
  if (specialBanner) {
    specialBanner->Owner()->SetActive(visual->SpecialDisplayBannerTextLoc() != nullptr);
    specialBanner->SetText(Lang::Tran(visual->SpecialDisplayBannerTextLoc()));
  }
  ShowPictures(*visual);
  const config::CurrencyRewardTemplate* money =
      logic::BaseRewardTemplateExtensions::TryGetCurrencyReward(rewards->Rewards, nullptr);
  SetState("ShowCurrencyRewardInformation", money != nullptr);
  SetState("ShowExtraCurrencyRewardInformation", money && !ShowsDefaultImage(*visual));
  SetCurrencyRewards(rewards->Rewards);
  for (const Ref<CostElement>& extra : extraFirstCurrencyRewards) {
    extra->Owner()->SetActive(money != nullptr);
    if (money) extra->Initialise(*money);
  }
  SetHardGateDuration(rewards->Rewards);
  ShowSongs();

  const bool showsTimer = !row.HideEndTime || !WithinMaxPurchases();
  SetState("ShowTimer", showsTimer);
  SetExpiryTime(showsTimer ? item.ExpiryTime() : std::nullopt,
                visual->ShowTimerExpiringAnimation ? std::optional(visual->ShowTimerExpiringFromEnd()) : std::nullopt);
  SetState("ShowMaxPurchases", row.MaximumPurchaseCount > 0);
  SetPurchasesLimits(row.MaximumPurchaseCount, item.ItemTO().TimesPurchased);
  UpdateBuyButtonState();
}

void ShopItemElement_Legacy::ShowPictures(const config::ShopItemVisualTemplate& visual) {
  const bool isBundle = visual.BundleBoxImage() != nullptr;
  SetState("ShowDefault", ShowsDefaultImage(visual));
  SetState("ShowBundle", isBundle);
  SetImage(isBundle ? visual.BundleBoxImage() : visual.DefaultImage());
  if (visual.BannerGradient) SetBannerGradient(ToGradient(*visual.BannerGradient));
  SetBundleSongGradientVisible(isBundle);
  if (!isBundle) return;
  if (visual.BundleGradient) SetBundleSongGradient(ToGradient(*visual.BundleGradient));
  LoadAndSetImage(bundleMultiplyImage, visual.MultiplyBackground());
  LoadAndSetImage(bundleAdditiveImage, visual.AdditiveBackground());
  LoadAndSetImage(bundleBoxShadowImage, visual.BundleBoxShadowImage());
}

static std::string LinesOf(const std::vector<config::BeatmapTemplate*>& songs, const char* bullet) {
  std::string lines;
  for (const config::BeatmapTemplate* song : songs) lines += Concat(bullet, song->idLabel, "\n");
  return lines;
}

static std::string DebugTextOf(const vantor::model::BaseRewardTO& reward) {
  using namespace vantor::model;
  if (const auto* song = As<const BeatmapRewardTO>(&reward))
    return song->Beatmap() ? Concat("BeatmapRewardTO: ", song->Beatmap()->id) : "beatmapReward.Beatmap is null!";
  if (const auto* money = As<const CurrencyRewardTO>(&reward))
    return money->Currency ? Concat("CurrencyRewardTO: ", money->Currency->amount, "x ", money->Currency->currency_id)
                           : "currencyReward.Currency is null!";
  if (const auto* featured = As<const FeaturedSongRewardTO>(&reward)) {
    if (!featured->BeatmapSelection) return "featuredSongReward.BeatmapSelection is null!";
    return "FeaturedSongRewardTO: \n" + LinesOf(featured->BeatmapSelection->beatmaps(), " * ");
  }
  const auto* box = As<const GachaBoxRewardTO>(&reward);
  if (!box) return {};
  if (!box->GachaBox || !box->GachaBox->beatmapSelection) return "gachaReward.GachaBox is null!";
  const BeatmapSelectionTO& songs = *box->GachaBox->beatmapSelection;
  return Concat("GachaBoxRewardTO: \n -> beatmapPool: \n", LinesOf(songs.beatmapPool(), "   * "),
                "\n -> beatmaps (rewarded to player): \n", LinesOf(songs.beatmaps(), "   * "));
}

std::string ShopItemElement_Legacy::DebugGetFlatListOfRewardsText() const {
  std::string text = "PreCalculated rewards:\n\n";
  if (const vantor::model::BaseRewardCollectionTO* rewards = ShopItem().GetPrecalculatedRewards())
    for (const vantor::model::BaseRewardTO& reward : rewards->Rewards) text += DebugTextOf(reward) + "\n";
  return text;
}

BaseShopItemElement::Beatmaps ShopItemElement_Legacy::FeaturedBeatmaps() const {
  return ShopItem().GetFeaturedSongRewardBeatmaps();
}

// Returns how many songs the box gives. Boxes that choose their songs when they open have no song list yet.
static int GetPullCount(const vantor::model::GachaBoxTO& box) {
  if (box.beatmapSelection && !box.beatmapSelection->beatmaps_id.empty())
    return int(box.beatmapSelection->beatmaps_id.size());
  return logic::BoxTests::IsFilledWhenOpened(box.box()) && box.box()->BeatmapPicker
             ? box.box()->BeatmapPicker->PullCount
             : 0;
}

void ShopItemElement_Legacy::ShowSongs() {
  const vantor::model::GachaBoxRewardTO* reward = ShopItem().GetFirstGachaBoxReward();
  const vantor::model::GachaBoxTO* box = reward ? reward->GachaBox.get() : nullptr;
  const Beatmaps featured = FeaturedBeatmaps();
  const Beatmaps pool = !box ? featured : box->beatmapSelection ? box->beatmapSelection->beatmapPool() : Beatmaps();
  const bool isWishlistBox = logic::BoxTests::TestIsWishlistBox(box);
  const int pullCount = box ? GetPullCount(*box) : 0;
  SetState("ShowFeaturedSong", !featured.empty());
  SetState("ShowGachaBoxInformation", box != nullptr);
  SetState("ContainsWishListBox", isWishlistBox);
  SetTotalSongPullCount(pullCount, /*isDeluxe=*/false, isWishlistBox ? "shopitem-gachabox-totalwishlist" : nullptr);
  SetupSongList(pool, {.IsWishlistBox = isWishlistBox, .Featured = featured});

  const config::ShopItemVisualTemplate& visual = *ShopItem().GetTemplate()->ItemVisual();
  const bool mayShowCarousel =
      box && visual.BundleBoxImage() && visual.CarouselVisibility != config::ShopItemCarouselOptions::NeverShow;
  const Beatmaps curated = mayShowCarousel ? GachaBoxExtensions::GetCuratedBeatmaps(box->box()) : Beatmaps();
  SetState("ShowSongCarousel", !curated.empty());
  SetupCarousel(curated);

  if (!featured.empty()) onFocusAudioBeatmap = featured[0];
  if (!featured.empty() && songInfo) songInfo->Setup(*featured[0]);
  if (songTagElement) songTagElement->Owner()->SetActive(ShopItem().GetSongTag() != nullptr);
  if (songTagElement && ShopItem().GetSongTag()) songTagElement->Setup(ShopItem().GetSongTag());
  if (!totalSongCountText) return;
  if (!box) return totalSongCountText->ClearLoc();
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
  const bool isIAP = logic::Purchasables::IsIAP(purchasable);
  const std::string price =
      isIAP && buyingStatusChecker->IsPaymentsSystemReady()
          ? StorePriceOf(logic::Purchasables::GetIAPGameProductId(purchasable))
          : "";
  if (isIAP) SetStorePrice(price);
  else SetCost(Ptr(logic::Purchasables::GetCost(purchasable)));
  const bool canBuy = CanBeBought() && !shopSystem->NeedsMoreWishes(ShopItem());
  if (!canBuy) SetBuyButtonsInteractable(false);
  SetState("ShowBuyButton", canBuy);
  SetState("CanBuy", canBuy && (!isIAP || !price.empty()));
  SetState("MaxPurchaseLimitReached", !CanBeBought());
}

assets::EngineAsset* ShopItemElement_Legacy::DetailsDialog() const {
  const config::ShopItemVisualTemplate* visual = ShopItem().GetTemplate()->ItemVisual();
  return visual && ShopItem().GetFirstBeatmapSelection() && buyingHelper->CanPurchaseItem(ShopItem())
             ? visual->PreviewDialogAsset()
             : nullptr;
}

bool ShopItemElement_Legacy::CanOpenDetailsNow() const {
  return !logic::Purchasables::IsIAP(ShopItem().GetPurchasable()) || buyingStatusChecker->CanBuyInStore();
}

// ---- Buying

logic::RewardSource ShopItemElement_Legacy::GetRewardSource() const { return logic::RewardSource::ShopItemList; }

Task<PurchaseResultV2> ShopItemElement_Legacy::Buy() {
  if (purchaseResultsHandler && purchaseResultsHandler->HandleIssueWithUpcomingPurchase(ShopItem()))
    co_return PurchaseResultV2{PurchaseResultState::Fail_ExplainedBefore};
  co_return co_await buyingHelper->BuyShopItem(&ShopItem(), TrafficSource, GetRewardSource());
}

void ShopItemElement_Legacy::ShowResult(const PurchaseResultV2& result) {
  if (!result.PurchaseComplete()) return messagePopups->ShowMessagePopupFor(result, /*isFromShopTable=*/true);
  if (!ShouldShowRewardsTask) return;
  const Ref<BaseShopItemElement> self = this;
  coroutineRunner->StartCoroutine(
      purchaseResultsHandler->ShowRewardsTask(BaseShopItem(), self ? CurrencySourceTransform() : nullptr, {}));
}

}  // namespace lumaro
