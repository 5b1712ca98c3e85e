#pragma once
#include "engine/EngineClasses.h"
#include "engine/scene/Component.h"
#include "game/frontend/shop/AudioFocusAreaController.h"
#include "game/frontend/shop/buying/ShopItemPurchase.h"
#include "game/frontend/shop/songs/ShopSongListElement.h"
#include "game/ui/UIElement.h"
#include "game/ui/images/GradientBlend.h"
#include "logic/RuleRecords.h"
#include "model/assets.fwd.h"
#include "model/config/beatmaps.h"
#include "model/config/game.fwd.h"
#include "model/config/rewards.fwd.h"
#include "model/config/shop.fwd.h"
#include "model/vantor.model.h"
#include "model/vexor.rpcs.h"

namespace lumaro::logic {
class IShopItem;
class RewardTemplateWrapper;
class Transaction;
class UserPurchasingV2;
class VexorLegacyClient;
struct ShopPurchaseDataWrapper;
}  // namespace lumaro::logic

namespace lumaro {

class BuyingStatusChecker;
class GradientCore;
class AppMusicSelector;
class BuyingHelper;
class CoroutineChainStep;
class CostElement;
class DynamicContextImage;
class EngineFactory;
class FlowMultiToggle;
class ParallelChainStep;
class ShopItemBuyButton;
class ShopItemPurchaseHandlerV2;
class ShopSubSystemsFrontEnd;
class SongCarouselView;
class SongInfoElement;
class SwayText;
class TimeElement;
class UIButton;
class VantorGamePayments;
struct PaymentSystemStateEvent;

// Implemented by components that show additional information about a shop item.
class ISubShopItemElement {
 public:
  virtual ~ISubShopItemElement() = default;
  virtual void Populate(const Ref<logic::IShopItem>& shopItem) = 0;
  virtual void refresh() = 0;
};

// Base class for an item for sale, in the shop or in a dialog. Each kind of item has a derived class. Its Refresh()
// shows the item with the setters below. All parts of the template are optional.
//   element->Populate(item);
// Common states of the templates: "loaded" (all pictures are there), "new", "pending" (the payment is pending). Derived
// classes have more.
class BaseShopItemElement : public UIElement, public IAudioFocusableElement {
 public:
  // If the template has an `initialiseChainStep`, it is added to `initialiseChain`, which then decides when the item
  // appears.
  void Populate(const Ref<logic::IShopItem>& shopItem, ParallelChainStep* initialiseChain = nullptr);
  const Ref<logic::IShopItem>& BaseShopItem() const { return baseShopItem; }
  RectTransform* CurrencySourceTransform() const;  // the position where currencies fly from
  bool IsBuying() const { return lastPurchase && !lastPurchase->Ended.Done(); }

  void UpdateItemStateIfNecessary();  // updates the display

  // Used by the screen that contains the element.
  bool AutoTryShowRooster = true;
  IAPTrafficSource TrafficSource = IAPTrafficSource::Shop;
  Callback<Ref<ShopItemPurchase>> OnBuying;  // called at the tap
  Signal<bool> OnDetailsDialogShown;

  // Both are called after a successful purchase. If TryRunPurchaseCompletedCustomFlow() returns true, the element
  // presents the rewards itself.
  virtual bool CloseDialogAfterPurchase(const logic::Transaction& transaction) { return true; }
  virtual bool TryRunPurchaseCompletedCustomFlow(const Ref<logic::Transaction>& transaction) { return false; }

  virtual bool TestRequiresAudioFocus() const { return onFocusAudioBeatmap != nullptr; }
  RectTransform* AudioFocusArea() const override;
  bool TakesDefaultAudioFocus() const override { return false; }
  void HandleAudioFocusStart() override;
  void HandleAudioFocusEnd() override;

  void OnInjected() override;

 protected:
  using Beatmaps = std::vector<config::BeatmapTemplate*>;
  using RewardTemplates = List<config::BaseRewardTemplate>;

  virtual void Refresh() = 0;  // shows the item
  void RefreshUnlessBuying();  // for changes from outside; the end of a purchase refreshes, too
  virtual Task<PurchaseResultV2> Buy();
  virtual void ShowResult(const PurchaseResultV2& result);
  virtual assets::EngineAsset* DetailsDialog() const { return nullptr; }  // null: the element has no information button
  virtual bool HasInformation() const { return DetailsDialog() != nullptr; }
  virtual bool CanOpenDetailsNow() const { return true; }
  virtual void OnDetailsDialog(bool isShown);
  virtual void OnInformationButtonClicked();
  virtual bool ShouldShowRooster() const;
  virtual void StartBuying();

  template <class T> T& Item() const { return *Cast<T>(baseShopItem); }
  void SetState(std::string_view name, bool on);
  void SetTitle(const std::string& text);
  void SetImage(assets::EngineAsset* picture) { LoadAndSetImage(image, picture); }
  // The state "loaded" waits for the picture.
  void LoadAndSetImage(const Ref<DynamicContextImage>& target, assets::EngineAsset* picture);
  void SetBannerGradient(const Gradient& gradient);
  void SetBundleSongGradient(const Gradient& gradient);
  void SetBundleSongGradientVisible(bool visible);
  void SetBackgroundVerticalGradient(const std::optional<Gradient>& gradient);  // nullopt hides it
  void SetAllBuyButtonsActive(bool active);
  void SetCost(const logic::ShopPurchaseDataWrapper& purchase);  // also sets the state "pending"
  void SetPendingState(const logic::ShopPurchaseDataWrapper& purchase);
  void SetStorePrice(const std::string& localisedPrice);
  // Both return an empty text without a price in the store.
  std::string StorePriceOf(const logic::ShopPurchaseDataWrapper& purchase) const;
  std::string StorePriceOf(const std::string& productId) const;
  void SetCost(const Ptr<vantor::model::CurrencyAmountTO>& cost, int usualAmount = 0);
  void SetBuyButtonsInteractable(bool interactable);
  void SetPurchasesLimits(int maxPurchaseTimes, int purchasedTimes);  // 0: unlimited
  void SetTotalSongPullCount(int pullCount, bool isDeluxe = false, const char* otherTextId = nullptr);
  void SetExpiryTime(std::optional<DateTime> time, std::optional<TimeSpan> expiringAnimationFrom = {});
  void SetHardGateDuration(TimeSpan duration);
  void SetHardGateDuration(const RewardTemplates& rewards);
  void SetCurrencyRewards(const RewardTemplates& rewards, const config::CurrencyDefinition* first = nullptr);
  void SetRewards(const RewardTemplates& rewards);
  void SetRewards(const std::vector<logic::RewardTemplateWrapper>& rewards);
  void SetBeatmaps(const Beatmaps& pool, const ShopSongListElement::Options& options = {});
  void SetupCarousel(const Beatmaps& songs);
  void SetupSongList(const Beatmaps& songs, const ShopSongListElement::Options& options = {});
  Task<PurchaseResultV2> BuyWithCommand(Ptr<vantor::model::CurrencyAmountTO> cost, Ptr<logic::VexorCmdAudit> audit);

  Inject<config::GameConfig> gameConfig;
  Inject<BuyingHelper> buyingHelper;
  Inject<BuyingStatusChecker> buyingStatusChecker;
  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<ShopItemPurchaseHandlerV2> shopItemPurchaseHandler{optional};  // null during a song
  Inject<logic::VexorLegacyClient> vexorClient;
  Ref<DynamicContextImage> image;
  Ref<ShopSongListElement> songListElement;
  Ref<SongInfoElement> songInfo;  // shows the first song that the item can give
  Ptr<config::BeatmapTemplate> onFocusAudioBeatmap, songListElementToScrollTo;

 private:
  void OnBuyButtonClicked() { StartBuying(); }
  Task<> BuyAndShowResult();
  void HandleResult(const PurchaseResultV2& result, bool isCovered);
  Task<> InitialiseCoroutine();
  void OnLoadingComplete();
  Task<> OpenDetailsDialog(Ptr<assets::EngineAsset> asset);
  void HandleSongCarouselSongChanged(config::BeatmapTemplate* beatmap);

  Inject<AppMusicSelector> appMusicSelector;
  Inject<ShopSubSystemsFrontEnd> shopSubSystemsFront{optional};
  Inject<VantorGamePayments> gamePayments;
  Inject<Signal<PaymentSystemStateEvent>> paymentSystemStateEvent;
  Inject<logic::UserPurchasingV2> userPurchasing;

  Ref<FlowMultiToggle> state;
  Ref<CoroutineChainStep> initialiseChainStep;
  Ref<RectTransform> currencySourceTransform;  // null: the first buy button
  Ref<RectTransform> audioFocusArea;           // must be in view for the item's music; null: the whole item
  Ref<SwayText> title, totalSongPullsText, purchasesRemaining;
  std::string totalSongPullsTextLocId = "shopitem-gachabox-totalsongpulls";
  bool showPurchasesRemainingTextInline = false;
  Ref<TimeElement> timeElement, hardGatePassTime;
  std::vector<Ref<CostElement>> currencyRewards;
  Ref<SongCarouselView> songCarousel;
  Ref<SceneObject> rewardPrefab;  // contains a RewardElement
  std::vector<Ref<SceneObject>> rewardElements;
  std::vector<Ref<ShopItemBuyButton>> buyButtons;
  Ref<UIButton> informationButton;
  std::vector<Ref<GradientCore>> bannerGradients;
  Ref<GradientCore> bundleBackgroundSongColourRadialGradient, bundleBackgroundVerticalGradient;
  float animateBannerGradientDuration = 0.5f;  // seconds

  Ref<logic::IShopItem> baseShopItem;
  std::vector<Ref<ISubShopItemElement>> subElements;
  std::vector<Ref<DynamicContextImage>> loadingImages;
  Ref<GradientBlend> gradientBlend = New<GradientBlend>();
  Ref<ShopItemPurchase> lastPurchase;

 public:
  using Self = BaseShopItemElement;
  using Authored = Fields<
      Component, &Self::state, &Self::initialiseChainStep, &Self::currencySourceTransform, &Self::audioFocusArea,
      &Self::title, &Self::image, &Self::totalSongPullsText, &Self::totalSongPullsTextLocId, &Self::purchasesRemaining,
      &Self::showPurchasesRemainingTextInline, &Self::timeElement, &Self::hardGatePassTime, &Self::currencyRewards,
      &Self::songInfo, &Self::songCarousel, &Self::songListElement, &Self::rewardPrefab, &Self::buyButtons,
      &Self::informationButton, &Self::bannerGradients, &Self::bundleBackgroundSongColourRadialGradient,
      &Self::bundleBackgroundVerticalGradient, &Self::animateBannerGradientDuration>;
};

}  // namespace lumaro
