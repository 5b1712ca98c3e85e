#pragma once
#include "logic/campaign/SongSelectionWeightingUtils.h"
#include "logic/platform/VexorResult.h"
#include "logic/shop/ShopItem.h"
#include "logic/transactions/Transaction.h"

namespace lumaro::logic {

class IRewardSystem;
class IVexorAnalytics;
class IVexorEventDispatcher;
class ShopSystem;
class UnlockSongProcess;
class UserCurrencies;
class UserRandoms;

// A box of songs that is opened as soon as it is bought.
struct SoldSongBox {
  std::string UniqueShopId, Name;  // on the shelf, and in analytics
  Ptr<config::BoxOpeningVisual> Visual;
  std::vector<config::BeatmapTemplate*> Songs;           // that may be in it
  int Count = 0;                                         // how many of them are
  SongSelectionWeightingUtils::Weight Weight = nullptr;  // none: all songs are alike
  const List<config::BaseRewardTemplate>& ExtraRewards;
  config::CurrencyDefinition* Currency = nullptr;  // none: a present
  int Price = 0;
  RewardSource Source = {};
  std::optional<int> SecondSeed = {};            // of the generator; themed boxes give 0
  std::optional<std::string> NameInErrors = {};  // instead of Name
};

class SongBoxSale final : public Object {
 public:
  VexorResult Cmd_Buy(const SoldSongBox& box, int cantAfford, DateTime when);

 private:
  std::vector<Ptr<config::BaseRewardTemplate>> Give(const SoldSongBox& box, Transaction& transaction);

  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> events;
  Inject<ShopSystem> shop;
  Inject<UnlockSongProcess> unlockSong;
  Inject<UserCurrencies> currencies;
  Inject<UserRandoms> randoms;
};

}  // namespace lumaro::logic
