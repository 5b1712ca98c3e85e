#pragma once
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "logic/RuleRecords.h"
#include "model/assets.fwd.h"
#include "model/vantor.model.h"

namespace lumaro::logic {
class LegacyShopItem;
class ShopSystem;
class UserBeatmaps;
struct BuyShopItemCompleteEvent;
struct LikedBeatmapsUpdatedEvent;
struct SongCollectionDataChanged;
}  // namespace lumaro::logic

namespace lumaro {

class SongTagElement;
class Face;
class ShopItemLocHelper;
class ShopItemPurchaseMessagePopupsV2;
class SwayText;
class iPurchaseResultsHandler;

// An item of the shop's table: gems, a box with songs, or a pass. States: ShowTimer, ShowMaxPurchases (it has a limit),
// MaxPurchaseLimitReached (it can no longer be bought), ShowBuyButton, CanBuy (the button can be tapped),
// ShowGachaBoxInformation, ShowFeaturedSong, ShowCurrencyRewardInformation, ShowExtraCurrencyRewardInformation (the
// picture does not show the currency), ShowDefault or ShowBundle (the picture), ShowSongCarousel, ContainsWishListBox,
// Highlighted (recommended by a dialog).
class ShopItemElement_Legacy : public BaseShopItemElement {
 public:
  bool ShouldShowRewardsTask = true;  // false: the caller presents the rewards

  void SetHighlighted(bool on) { SetState("Highlighted", on); }
  bool TakesDefaultAudioFocus() const override { return !FeaturedBeatmaps().empty(); }
  void OnInjected() override;

 protected:
  logic::LegacyShopItem& ShopItem() const;
  void Refresh() override;
  Task<PurchaseResultV2> Buy() override;
  void ShowResult(const PurchaseResultV2& result) override;
  assets::EngineAsset* DetailsDialog() const override;
  bool CanOpenDetailsNow() const override;
  virtual bool WithinMaxPurchases() const;
  virtual vantor::model::RewardSource GetRewardSource() const;
  bool CanBeBought() const;

 private:
  Beatmaps FeaturedBeatmaps() const;
  void ShowSongs();
  void ShowPictures(const config::ShopItemVisualTemplate& visual);
  std::string DebugGetFlatListOfRewardsText() const;
  void UpdateBuyButtonState();

  Inject<ShopItemLocHelper> shopItemLocHelper;
  Inject<ShopItemPurchaseMessagePopupsV2> messagePopups;
  Inject<iPurchaseResultsHandler> purchaseResultsHandler{optional};
  Inject<Signal<logic::BuyShopItemCompleteEvent>> buyCompleteEvent;
  Inject<Signal<logic::LikedBeatmapsUpdatedEvent>> likedBeatmapsUpdatedEvent;
  Inject<Signal<logic::SongCollectionDataChanged>> beatmapUnlockedEvent;
  Inject<logic::ShopSystem> shopSystem;
  Inject<logic::UserBeatmaps> userBeatmaps;

  Ref<SwayText> subTitle, footerText, totalSongCountText;
  Ref<Face> specialBanner;
  std::vector<Ref<SwayText>> extraTitles, extraSubTitles;
  std::vector<Ref<CostElement>> extraFirstCurrencyRewards;  // also show the first of the `currencyRewards`
  Ref<SwayText> debug_flatListOfRewards;
  Ref<SongTagElement> songTagElement;
  // Drawn behind the box of a bundle.
  Ref<DynamicContextImage> bundleMultiplyImage, bundleAdditiveImage, bundleBoxShadowImage;

 public:
  using Self = ShopItemElement_Legacy;
  using Authored =
      Fields<BaseShopItemElement, &Self::subTitle, &Self::footerText, &Self::totalSongCountText, &Self::specialBanner,
             &Self::extraTitles, &Self::extraSubTitles, &Self::extraFirstCurrencyRewards,
             &Self::debug_flatListOfRewards, &Self::songTagElement, &Self::bundleMultiplyImage,
             &Self::bundleAdditiveImage, &Self::bundleBoxShadowImage>;
};

}  // namespace lumaro
