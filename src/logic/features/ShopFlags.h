#pragma once

namespace lumaro::logic {

class FeatureFlags;

// The feature flags of the shop, of purchases and of ads.
//   if (ShopFlags(*featureFlags).VideoAdsEnabled()) ...
class ShopFlags {
 public:
  explicit ShopFlags(const FeatureFlags& flags) : flags(flags) {}

  bool VideoAdsEnabled() const;
  bool PromoInterstitialsEnabled() const;
  bool FreeGemsRoosterEnabled() const;
  bool RefreshShopSystemsOnLiveOpsBundlePopup() const;
  bool PendingIAPClaimDialogClosesAllOthers() const;
  bool CanPurchaseMoreGemsFromBundlesPopup() const;
  bool AdTotaliserEnabled() const;
  bool UseAdBonusCardSkipCooldown() const;
  bool VideoAdsBonusCardsTimingV2() const;
  bool LiveOpsBundlesEnabled() const;
  bool SendLiveOpsBundleStartEndAnalytics() const;
  bool TrackLiveOpsBundlesInProfile() const;
  bool ExtraFinalPurchaseCheck() const;
  bool ReEvaluateShopItemsAfterSanitisePendingIAPs() const;
  bool SanitisePendingIAPsOnSessionStart() const;
  bool SendFailedToRecoverPurchaseAudit() const;
  bool IAPDontAddEmptyGachaStepFixEnabled() const;
  bool ShopItemsAbGroupsEnabled() const;
  bool ShowBundlesIfOwnOverPercentLeft() const;
  bool StorePendingIAPOnDeviceLegacy() const;
  bool StorePendingIAPOnDeviceV2() const;
  bool FeaturedSongEnabled() const;
  bool BonusCardAdsInEventsTabEnabled() const;
  bool NotEnoughGemsShowIAPPopup() const;

 private:
  const FeatureFlags& flags;
};

}  // namespace lumaro::logic
