#pragma once
#include "logic/profile/BaseSubProfile.h"
#include "model/config/shop.h"
#include "model/vantor.model/shop.h"

namespace lumaro::logic {

class FeatureFlags;
class IVexorEventDispatcher;
class UserPurchasingV2;
class VantorTime;

struct ShopIAPStateSanitisedEvent {
  Ptr<model::ShopIAPStateItemTO> ItemRemoved;
};

// The pending store purchases of shop items, each with the rewards that were shown at its start.
class UserShopIAPState final : public Object {
 public:
  using Item = model::ShopIAPStateItemTO;
  void OnInjected() override { data = EnsureRecord(profileTO->iapState, profileTO->Root()); }

  const List<Item>& Items() const { return data->stateItems; }
  Item* GetForShopItem(const config::ShopItemTemplate* row) const;
  Item* GetForIAPPurchaseProduct(std::string_view productId) const;
  Item* GetForSkuTemplate(const payment::config::IAPSkuTemplate* sku) const;
  std::vector<config::BeatmapTemplate*> GetBeatmapsFromPendingIAPs() const;  // may contain a song twice

  // Returns false if the item has a pending purchase already, or is not sold in the store.
  bool Cmd_UpdateState(config::ShopItemTemplate& row, Ptr<model::BaseRewardCollectionTO> rewards);
  void Cmd_IAP_Claimed(std::string_view productId);
  void Cmd_ClearState(const config::ShopItemTemplate* row);
  bool Cmd_SanitisePendingIAPs();
  void Cmd_Cheat_ClearAllState();

 private:
  void RemoveIfHitMaximumCountInProfile();
  void RemoveWhere(auto isUnwanted, auto tell);

  Inject<FeatureFlags> featureFlags;
  Inject<GameConfig> gameConfig;
  Inject<IVexorEventDispatcher> events;
  Inject<MyProfileTO> profileTO;
  Inject<UserPurchasingV2> purchases;
  Inject<VantorTime> time;
  Ptr<model::ShopIAPStateTO> data;
};

}  // namespace lumaro::logic
