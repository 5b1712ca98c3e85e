#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "logic/profile/BaseSubProfile.h"
#include "model/vantor.model/purchases.h"

namespace lumaro::logic {

class FeatureFlags;
class IVexorEventDispatcher;
class UserShopIAPState;
class VantorTime;

struct PurchasingV2StateSanitisedEvent {
  Ptr<model::PlayerPurchasingItemTO> ItemRemoved;
  DateTime TimeSanitised;
};

// The store purchases that were started and are not confirmed yet. Their rewards are fixed already. So their songs are
// reserved, and no other system may give them.
class UserPurchasingV2 final : public BaseSubProfile<model::PurchasingProfileTO> {
 public:
  const List<model::PlayerPurchasingItemTO>& GetItems() { return Data().items; }  // the oldest first
  model::PlayerPurchasingItemTO* GetTrackedPurchase(std::string_view purchaseId);
  bool IsTrackingPurchase(std::string_view purchaseId) { return !purchaseId.empty() && GetTrackedPurchase(purchaseId); }
  bool IsTrackingSku(const payment::config::IAPSkuTemplate* sku);

  // The reserved songs, including those of pending purchases of shop items.
  bool HasAnyPendingPurchasingRewards();
  const std::vector<BeatmapTemplate*>& GetAllTrackedBeatmaps();
  bool IsTrackingBeatmap(BeatmapTemplate* beatmap);
  void InvalidateBeatmapRewardCache() { reserved.reset(); }

  // After this, the caller must run the PurchasingRefresher. Returns false if the purchase is stored already.
  bool Cmd_TrackPurchase(Ptr<model::IAPPurchaseData> purchase, Ptr<model::BaseRewardCollectionTO> rewards);
  void Cmd_UntrackPurchase(std::string_view purchaseId);
  bool Cmd_SanitisePendingIAPs();  // removes invalid and very old ones; true: the shop must look at its items again
  void Cmd_Cheat_ClearAllState() {
    Data().items.Clear();
    InvalidateBeatmapRewardCache();
  }

 private:
  Inject<FeatureFlags> featureFlags;
  Inject<GameConfig> gameConfig;
  Inject<IVexorEventDispatcher> events;
  Inject<UserShopIAPState> shopState;
  Inject<VantorTime> time;
  std::optional<BeatmapUsageData> reserved;
};

// Returns whether a purchase is so old that the store will not confirm it any more.
bool IsPendingPurchaseTooOld(const GameConfig& gameConfig, DateTime created, DateTime now);

}  // namespace lumaro::logic
