#include "logic/features/ShopFlags.h"

#include "logic/features/FeatureFlags.h"

namespace lumaro::logic {

using Groups = config::FeatureFlagsConfig;

bool ShopFlags::VideoAdsEnabled() const { return flags.For(&Groups::VideoAdsEnabled); }
bool ShopFlags::PromoInterstitialsEnabled() const { return flags.For(&Groups::PromoInterstitialsEnabled); }
bool ShopFlags::FreeGemsRoosterEnabled() const { return flags.For(&Groups::FreeGemsRoosterEnabled); }
bool ShopFlags::RefreshShopSystemsOnLiveOpsBundlePopup() const {
  return flags.For(&Groups::RefreshShopSystemsOnLiveOpsBundlePopup);
}
bool ShopFlags::PendingIAPClaimDialogClosesAllOthers() const {
  return flags.For(&Groups::PendingIAPClaimDialogClosesAllOthers);
}
bool ShopFlags::CanPurchaseMoreGemsFromBundlesPopup() const {
  return flags.For(&Groups::CanPurchaseMoreGemsFromBundlesPopup);
}
bool ShopFlags::AdTotaliserEnabled() const { return flags.For(&Groups::AdTotaliserEnabled); }
bool ShopFlags::UseAdBonusCardSkipCooldown() const { return flags.For(&Groups::UseAdBonusCardSkipCooldown); }
bool ShopFlags::VideoAdsBonusCardsTimingV2() const { return flags.For(&Groups::VideoAdsBonusCardsTimingV2); }
bool ShopFlags::LiveOpsBundlesEnabled() const { return flags.For(&Groups::LiveOpsBundlesEnabled); }
bool ShopFlags::SendLiveOpsBundleStartEndAnalytics() const {
  return flags.For(&Groups::SendLiveOpsBundleStartEndAnalytics);
}
bool ShopFlags::TrackLiveOpsBundlesInProfile() const { return flags.For(&Groups::TrackLiveOpsBundlesInProfile); }
bool ShopFlags::ExtraFinalPurchaseCheck() const { return flags.For(&Groups::ExtraFinalPurchaseCheck); }
bool ShopFlags::ReEvaluateShopItemsAfterSanitisePendingIAPs() const {
  return flags.For(&Groups::ReEvaluateShopItemsAfterSanitisePendingIAPs);
}
bool ShopFlags::SanitisePendingIAPsOnSessionStart() const {
  return flags.For(&Groups::SanitisePendingIAPsOnSessionStart);
}
bool ShopFlags::SendFailedToRecoverPurchaseAudit() const {
  return flags.For(&Groups::SendFailedToRecoverPurchaseAudit);
}
bool ShopFlags::IAPDontAddEmptyGachaStepFixEnabled() const {
  return flags.For(&Groups::IAPDontAddEmptyGachaStepFixEnabled);
}
bool ShopFlags::ShopItemsAbGroupsEnabled() const { return flags.For(&Groups::ShopItemsAbGroupsEnabled); }
bool ShopFlags::ShowBundlesIfOwnOverPercentLeft() const { return flags.For(&Groups::ShowBundlesIfOwnOverPercentLeft); }
bool ShopFlags::StorePendingIAPOnDeviceLegacy() const { return flags.For(&Groups::StorePendingIAPOnDeviceLegacy); }
bool ShopFlags::StorePendingIAPOnDeviceV2() const { return flags.For(&Groups::StorePendingIAPOnDeviceV2); }
bool ShopFlags::FeaturedSongEnabled() const { return flags.For(&Groups::FeaturedSongEnabled); }
bool ShopFlags::BonusCardAdsInEventsTabEnabled() const { return flags.For(&Groups::bonusCardAdsInEventsTab); }
bool ShopFlags::NotEnoughGemsShowIAPPopup() const { return flags.For(&Groups::NotEnoughGemsShowIAPPopup); }

}  // namespace lumaro::logic
