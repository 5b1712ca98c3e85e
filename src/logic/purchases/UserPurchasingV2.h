#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "logic/profile/BaseSubProfile.h"

namespace lumaro::logic {

class FeatureFlags;
class IVexorEventDispatcher;
class ShopSystem;
class UserShopIAPState;
class VantorTime;

struct PurchasingV2StateSanitisedEvent {
  Ptr<model::PlayerPurchasingItemTO> ItemRemoved;
  DateTime TimeSanitised;
};

// The purchases that the store has begun and not yet confirmed. Their rewards are settled already, so their songs are
// reserved: no other system may give them meanwhile.
class UserPurchasingV2 final : public BaseSubProfile<model::PurchasingProfileTO> {
 public:
  const List<model::PlayerPurchasingItemTO>& GetItems() { return Data().items; }  // oldest first
  model::PlayerPurchasingItemTO* GetTrackedPurchase(std::string_view purchaseId);
  bool IsTrackingPurchase(std::string_view purchaseId) { return !purchaseId.empty() && GetTrackedPurchase(purchaseId); }
  bool IsTrackingSku(const payment::config::IAPSkuTemplate* sku);

  // The songs that are promised, also by pending purchases of the shop's items.
  bool HasAnyPendingPurchasingRewards();
  const std::vector<BeatmapTemplate*>& GetAllTrackedBeatmaps();
  bool IsTrackingBeatmap(BeatmapTemplate* beatmap);
  void InvalidateBeatmapRewardCache() { reserved.reset(); }

  // The caller then runs the PurchasingRefresher. False when the purchase is tracked already.
  bool Cmd_TrackPurchase(Ptr<model::IAPPurchaseData> purchase, Ptr<model::BaseRewardCollectionTO> rewards);
  void Cmd_UntrackPurchase(std::string_view purchaseId);
  void Cmd_SanitisePendingIAPs();  // what is broken, or too old
  void Cmd_Cheat_ClearAllState() {
    Data().items.Clear();
    InvalidateBeatmapRewardCache();
  }

 private:
  Inject<FeatureFlags> featureFlags;
  Inject<GameConfig> gameConfig;
  Inject<IVexorEventDispatcher> events;
  Inject<ShopSystem> shop;
  Inject<UserShopIAPState> shopState;
  Inject<VantorTime> time;
  std::optional<BeatmapUsageData> reserved;
};

// Whether a purchase has been pending for so long that the store will not confirm it any more.
bool IsPendingPurchaseTooOld(const GameConfig& gameConfig, DateTime created, DateTime now);

}  // namespace lumaro::logic
