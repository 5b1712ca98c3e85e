#include "game/frontend/shop/items/BaseShopItemElement.h"

#include "engine/scene/RectTransform.h"
#include "game/app/events/AutoDetach.h"
#include "game/config/values/SongExtensions.h"
#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/frontend/shop/ShopSubSystemsFrontEnd.h"
#include "game/frontend/shop/buying/BuyingHelper.h"
#include "game/frontend/shop/buying/ShopItemPurchaseHandlerV2.h"
#include "game/frontend/shop/dialogs/ShopItemDetailsDialog.h"
#include "game/frontend/shop/items/ShopItemBuyButton.h"
#include "game/frontend/shop/items/ShopItemCurrentVenueElement.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/frontend/songinfo/carousel/SongCarouselView.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/services/payments/session/VantorGamePayments.h"
#include "game/services/payments/session/VantorPaymentsLifecycle.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/motion/chain/GameChainSteps.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/shapes/GradientCore.h"
#include "game/ui/widgets/TimeElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/shop/ShopItem.h"
#include "model/assets.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"
#include "model/songconfig.h"

namespace lumaro {

static constexpr int kImagePriority = 1750;  // loaded before other pictures, because the player is looking at it

static constexpr float kLongestImageWait = 3;  // seconds; a picture that fails to load never calls back

static void SetShown(const auto& part, bool shown) {
  if (part) part->Owner()->SetActive(shown);
}

void BaseShopItemElement::OnInjected() {
  if (auto* venue = GetComponent<ShopItemCurrentVenueElement>()) subElements.push_back(venue);
  if (initialiseChainStep) initialiseChainStep->ActionCall = {this, &BaseShopItemElement::InitialiseCoroutine};
  if (informationButton) informationButton->AddListener({this, &BaseShopItemElement::OnInformationButtonClicked});
  for (const Ref<ShopItemBuyButton>& button : buyButtons)
    button->AddListener({this, &BaseShopItemElement::OnBuyButtonClicked});
  AutoSignalDetach::Add(
      *paymentSystemStateEvent, {this, [this](PaymentSystemStateEvent) { RefreshUnlessBuying(); }}, *this);
}

void BaseShopItemElement::Populate(const Ref<logic::IShopItem>& shopItem, ParallelChainStep* initialiseChain) {
  baseShopItem = shopItem;
  if (!IsBuying()) lastPurchase = nullptr;
  for (const Ref<ISubShopItemElement>& subElement : subElements) subElement->Populate(shopItem);
  SetState("loaded", false);
  // The season's dialog can show the pass when it is no longer for sale.
  if (!shopItem) return SetAllBuyButtonsActive(false);
  UpdateItemStateIfNecessary();
  if (informationButton && informationButton->Owner() != Owner()) SetShown(informationButton, HasInformation());
  if (initialiseChain && initialiseChainStep) initialiseChain->steps.push_back(initialiseChainStep);
  else coroutineRunner->StartCoroutine(InitialiseCoroutine());
}

void BaseShopItemElement::UpdateItemStateIfNecessary() {
  for (const Ref<ISubShopItemElement>& subElement : subElements) subElement->refresh();
  RefreshUnlessBuying();
}

void BaseShopItemElement::RefreshUnlessBuying() {
  if (baseShopItem && !(lastPurchase && lastPurchase->KeepsDisplay())) Refresh();
}

Task<> BaseShopItemElement::InitialiseCoroutine() {
  const Ref<BaseShopItemElement> self = this;
  for (float waited = 0; !loadingImages.empty() && waited < kLongestImageWait;
       waited += FrameClock::Current().DeltaTime()) {
    co_await NextFrame();
    if (!self) co_return;
  }
  OnLoadingComplete();
  if (!songListElement) co_return;
  co_await NextFrame();  // the list creates its rows in the next frame
  co_await NextFrame();
  if (!self) co_return;
  if (songListElementToScrollTo) songListElement->GoToBeatmap(songListElementToScrollTo.get());
  else songListElement->ScrollToTop();
}

void BaseShopItemElement::OnLoadingComplete() {
  SetState("loaded", true);
  const bool isNew = AutoTryShowRooster && ShouldShowRooster();
  SetState("new", isNew);
  // The "new" badge stays for this visit and is gone on the next.
  if (isNew) shopSubSystemsFront->MarkSeenRooster(*baseShopItem);
}

bool BaseShopItemElement::ShouldShowRooster() const {
  return shopSubSystemsFront && shopSubSystemsFront->ShouldShowRooster(*baseShopItem);
}

// ---- Buying

// The task belongs to the coroutine runner, because this element can be destroyed before the store has answered.
void BaseShopItemElement::StartBuying() {
  if (IsBuying()) return Logger::InfoCh("ShopV2", "Skipping ShopItemElemnt_LiveOps purchase as isBuying");
  lastPurchase = New<ShopItemPurchase>(this);
  if (OnBuying) OnBuying(lastPurchase);
  coroutineRunner->StartCoroutine(BuyAndShowResult());
}

Task<> BaseShopItemElement::BuyAndShowResult() {
  const Ref<BaseShopItemElement> self = this;
  const PurchaseResultV2 result = co_await Buy();
  HandleResult(result, /*isCovered=*/false);
  lastPurchase->closesDialog =
      self && result.PurchaseComplete() && GetComponentInParent<ShopItemDialog>() &&
      CloseDialogAfterPurchase(*result.Transaction);
  lastPurchase->Ended.Set(result);
  if (self) RefreshUnlessBuying();
}

Task<PurchaseResultV2> BaseShopItemElement::Buy() {
  return buyingHelper->MakePurchase(
      baseShopItem->PurchaseDataWrapper(), TrafficSource,
      {this, [this](const PurchaseResultV2& result) { HandleResult(result, /*isCovered=*/true); }});
}

// A payment calls this twice: while the store's loading screen covers the menus, and afterwards.
void BaseShopItemElement::HandleResult(const PurchaseResultV2& result, bool isCovered) {
  const Callback<> tell = result.PurchaseComplete() ? std::exchange(lastPurchase->OnBought, {}) : Callback<>();
  if (tell) tell();
  if (isCovered && !ShopItemPurchaseHandlerV2::HandlePurchaseResultBeforeTransitionComplete(result)) return;
  if (!std::exchange(lastPurchase->wasResultShown, true)) ShowResult(result);
}

void BaseShopItemElement::ShowResult(const PurchaseResultV2& result) {
  shopItemPurchaseHandler->HandlePurchaseResult(this, result);
}

// For items that are bought with their own command.
Task<PurchaseResultV2> BaseShopItemElement::BuyWithCommand(
    Ptr<vantor::model::CurrencyAmountTO> cost, Ptr<logic::VexorCmdAudit> audit) {
  if (co_await buyingHelper->CanAffordOrShowDialog(cost, TrafficSource) != BuyingHelper::PurchaseResult::Success)
    co_return PurchaseResultV2{PurchaseResultState::Fail_Cancelled};
  const Ref<logic::Transaction> transaction = co_await vexorClient->ExecuteInTurn<logic::Transaction>(audit);
  co_return PurchaseResultV2{
      transaction ? PurchaseResultState::Complete : PurchaseResultState::Fail_MakeGameCurrencyAuditError, transaction};
}

void BaseShopItemElement::OnInformationButtonClicked() {
  if (DetailsDialog() && CanOpenDetailsNow()) coroutineRunner->StartCoroutine(OpenDetailsDialog(DetailsDialog()));
}

Task<> BaseShopItemElement::OpenDetailsDialog(Ptr<assets::EngineAsset> asset) {
  const InteractionLock lock(*eventBus, "BaseShopItemElement.OpenDetailsDialog");
  const Ref<BaseShopItemElement> self = this;
  const Ref<ShopItemDetailsDialog> dialog =
      co_await engineFactory->InstantiateOnDialogLayer<ShopItemDetailsDialog>(asset);
  if (!dialog) co_return;
  if (self) OnDetailsDialog(/*isShown=*/true);
  dialog->Populate(baseShopItem, {this, [this] { OnDetailsDialog(/*isShown=*/false); }});
  dialog->Enter();
}

void BaseShopItemElement::OnDetailsDialog(bool isShown) {
  if (songCarousel) songCarousel->PauseBehaviour(isShown);
  OnDetailsDialogShown.Dispatch(isShown);
}

// ---- Music

RectTransform* BaseShopItemElement::AudioFocusArea() const {
  return audioFocusArea ? audioFocusArea.get() : As<RectTransform>(Placement());
}

RectTransform* BaseShopItemElement::CurrencySourceTransform() const {
  if (currencySourceTransform) return currencySourceTransform.get();
  return As<RectTransform>(buyButtons.empty() ? Placement() : buyButtons[0]->Placement());
}

void BaseShopItemElement::HandleAudioFocusStart() {
  if (!onFocusAudioBeatmap) return;
  if (songCarousel) {
    songCarousel->SetPreviewActiveSongs(true);
    songCarousel->PlayCurrentBeatmap();
  } else {
    appMusicSelector->SelectMusic(onFocusAudioBeatmap->Song());
  }
}

void BaseShopItemElement::HandleAudioFocusEnd() {
  if (songCarousel) songCarousel->SetPreviewActiveSongs(false);
}

// ---- Setters for the template's parts

void BaseShopItemElement::SetState(std::string_view name, bool on) {
  if (state) state->SetStateActive(name, on);
}

void BaseShopItemElement::SetTitle(const std::string& text) {
  if (title) title->SetLocalisedText(text);
}

void BaseShopItemElement::LoadAndSetImage(const Ref<DynamicContextImage>& target, assets::EngineAsset* picture) {
  if (!target || !picture) return;
  loadingImages.push_back(target);
  target->SetImage(
      {.imageAsset = picture}, {this, [this, target] { std::erase(loadingImages, target); }}, {}, kImagePriority);
}

void BaseShopItemElement::SetBannerGradient(const Gradient& gradient) {
  for (const Ref<GradientCore>& banner : bannerGradients) {
    banner->SetGradient(gradient);
    SetShown(banner, true);
  }
}

void BaseShopItemElement::SetBundleSongGradient(const Gradient& gradient) {
  if (bundleBackgroundSongColourRadialGradient) bundleBackgroundSongColourRadialGradient->SetGradient(gradient);
}

void BaseShopItemElement::SetBundleSongGradientVisible(bool visible) {
  SetShown(bundleBackgroundSongColourRadialGradient, visible);
}

void BaseShopItemElement::SetBackgroundVerticalGradient(const std::optional<Gradient>& gradient) {
  SetShown(bundleBackgroundVerticalGradient, gradient.has_value());
  if (bundleBackgroundVerticalGradient && gradient) bundleBackgroundVerticalGradient->SetGradient(*gradient);
}

void BaseShopItemElement::HandleSongCarouselSongChanged(config::BeatmapTemplate* beatmap) {
  onFocusAudioBeatmap = beatmap;
  if (!beatmap || !beatmap->Song()->ColorGradient || !bundleBackgroundSongColourRadialGradient) return;
  std::vector<Ref<GradientCore>> fills{bundleBackgroundSongColourRadialGradient};
  fills.insert(fills.end(), bannerGradients.begin(), bannerGradients.end());
  gradientBlend->Start(
      *coroutineRunner, fills, SongExtensions::GetColorGradient(beatmap->Song()), animateBannerGradientDuration);
}

void BaseShopItemElement::SetAllBuyButtonsActive(bool active) {
  for (const Ref<ShopItemBuyButton>& button : buyButtons) SetShown(button, active);
}

void BaseShopItemElement::SetPendingState(const logic::ShopPurchaseDataWrapper& purchase) {
  SetState(
      "pending", purchase.IsIAP() && !IsBuying() && userPurchasing->IsTrackingPurchase(purchase.IAPPurchaseData->id));
}

void BaseShopItemElement::SetCost(const logic::ShopPurchaseDataWrapper& purchase) {
  SetPendingState(purchase);
  if (purchase.IsIAP()) SetStorePrice(StorePriceOf(purchase));
  else if (purchase.IsGameCurrencyPurchase()) SetCost(purchase.GameCurrencyPurchaseData->cost);
}

std::string BaseShopItemElement::StorePriceOf(const logic::ShopPurchaseDataWrapper& purchase) const {
  return purchase.IsIAP() ? StorePriceOf(purchase.IAPPurchaseData->id) : "";
}

std::string BaseShopItemElement::StorePriceOf(const std::string& productId) const {
  return gamePayments->GetLocalisedPrice(productId);
}

void BaseShopItemElement::SetStorePrice(const std::string& localisedPrice) {
  for (const Ref<ShopItemBuyButton>& button : buyButtons) button->SetStorePrice(localisedPrice);
}

void BaseShopItemElement::SetCost(const Ptr<vantor::model::CurrencyAmountTO>& cost, int usualAmount) {
  for (const Ref<ShopItemBuyButton>& button : buyButtons) button->SetCost(cost, usualAmount);
}

void BaseShopItemElement::SetBuyButtonsInteractable(bool interactable) {
  for (const Ref<ShopItemBuyButton>& button : buyButtons) button->SetInteractable(interactable);
}

void BaseShopItemElement::SetPurchasesLimits(int maxPurchaseTimes, int purchasedTimes) {
  SetShown(purchasesRemaining, maxPurchaseTimes > 0);
  if (!purchasesRemaining) return;
  const char* textId =
      showPurchasesRemainingTextInline ? "shop-purchases-remaining-long" : "shop-purchases-remaining-short";
  purchasesRemaining->SetLoc(
      SwayLang::GetTranslator(textId)
          .Bind("remaining", maxPurchaseTimes - purchasedTimes)
          .Bind("total", maxPurchaseTimes));
}

void BaseShopItemElement::SetTotalSongPullCount(int pullCount, bool isDeluxe, const char* otherTextId) {
  SetShown(totalSongPullsText, pullCount > 0);
  if (!totalSongPullsText) return;
  auto word = [&](const char* one, const char* several) {
    return Lang::Tran(Concat("gacha-box-content-info-cards-", pullCount == 1 ? one : several));
  };
  totalSongPullsText->SetLoc(
      SwayLang::GetTranslator(otherTextId ? std::string(otherTextId) : totalSongPullsTextLocId)
          .Bind("amount", pullCount)
          .Bind("songText", word("songLoc", "songsLoc"))
          .Bind("boxText", isDeluxe ? word("deluxeBoxLoc", "deluxeBoxesLoc") : word("boxLoc", "boxesLoc")));
}

void BaseShopItemElement::SetExpiryTime(std::optional<DateTime> time, std::optional<TimeSpan> expiringAnimationFrom) {
  SetShown(timeElement, time.has_value());
  if (!timeElement || !time) return;
  if (expiringAnimationFrom) timeElement->SetShowExpiringAnimationTime(*time - *expiringAnimationFrom);
  else timeElement->HideExpiringAnimationTime();
  timeElement->InitialiseWithDebugOffset(*time);
}

void BaseShopItemElement::SetHardGateDuration(TimeSpan duration) {
  SetShown(hardGatePassTime, duration > TimeSpan());
  if (hardGatePassTime) hardGatePassTime->Initialise(duration);
}

void BaseShopItemElement::SetHardGateDuration(const RewardTemplates& rewards) {
  const config::HardGatePassRewardTemplate* pass = logic::BaseRewardTemplateExtensions::TryGetHardGateReward(rewards);
  SetHardGateDuration(pass ? pass->duration() : TimeSpan());
}

void BaseShopItemElement::SetCurrencyRewards(const RewardTemplates& rewards, const config::CurrencyDefinition* first) {
  std::vector<const config::CurrencyRewardTemplate*> money;
  for (const config::BaseRewardTemplate& reward : rewards)
    if (const auto* amount = As<const config::CurrencyRewardTemplate>(&reward);
        amount && amount->Currency() && amount->Amount > 0)
      money.push_back(amount);
  SortStable(
      money, [&](const auto* a, const auto* b) { return (a->Currency() != first) <=> (b->Currency() != first); });
  for (std::size_t i = 0; i < currencyRewards.size(); ++i) {
    SetShown(currencyRewards[i], i < money.size());
    if (i < money.size()) currencyRewards[i]->Initialise(*money[i]);
  }
}

void BaseShopItemElement::SetRewards(const RewardTemplates& rewards) {
  std::vector<logic::RewardTemplateWrapper> each;
  for (config::BaseRewardTemplate& reward : rewards) each.push_back(logic::RewardTemplateWrapper::Create(&reward));
  SetRewards(each);
}

void BaseShopItemElement::SetRewards(const std::vector<logic::RewardTemplateWrapper>& rewards) {
  if (!rewardPrefab) return;
  for (const Ref<SceneObject>& element : std::exchange(rewardElements, {})) Destroy(element);
  for (const logic::RewardTemplateWrapper& reward : rewards) {
    SceneObject* element =
        engineFactory->InstantiateFromPrefab(rewardPrefab, rewardPrefab->GetComponent<Transform>()->Parent());
    element->SetActive(true);
    element->GetComponentInChildren<RewardElement>(/*includeInactive=*/true)->Setup(reward, /*forceText=*/true);
    rewardElements.push_back(element);
  }
}

void BaseShopItemElement::SetBeatmaps(const Beatmaps& pool, const ShopSongListElement::Options& options) {
  if (songInfo && !pool.empty()) {
    songInfo->Setup(*pool[0]);
    onFocusAudioBeatmap = pool[0];
  }
  SetupCarousel(pool);
  SetupSongList(pool, options);
}

void BaseShopItemElement::SetupCarousel(const Beatmaps& songs) {
  if (!songCarousel) return;
  SetShown(songCarousel, !songs.empty());
  songCarousel->Setup({songs.begin(), songs.end()}, {this, &BaseShopItemElement::HandleSongCarouselSongChanged});
  if (!songs.empty()) HandleSongCarouselSongChanged(songs[0]);
}

void BaseShopItemElement::SetupSongList(const Beatmaps& songs, const ShopSongListElement::Options& options) {
  SetShown(songListElement, !songs.empty() || options.IsWishlistBox);
  if (songListElement) songListElement->Setup(songs, options);
}

}  // namespace lumaro
