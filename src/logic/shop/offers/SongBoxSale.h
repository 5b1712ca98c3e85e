#pragma once
#include "logic/campaign/songs/SongSelectionWeightingUtils.h"
#include "logic/platform/VexorResult.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/shop/ShopItem.h"

namespace lumaro::logic {

class IRewardSystem;
class IVexorAnalytics;
class IVexorEventDispatcher;
class ShopSystem;
class UnlockSongProcess;
class UserCurrencies;
class UserFtueFlags;
class UserRandoms;

// A song box that is opened as soon as it is bought.
struct SoldSongBox {
  std::string UniqueShopId, Name;  // its id in the shop, and its name in analytics
  Ptr<config::BoxOpeningVisual> Visual;
  std::vector<config::BeatmapTemplate*> Songs;           // the songs that the box may contain
  int Count = 0;                                         // the number of songs in the box
  SongSelectionWeightingUtils::Weight Weight = nullptr;  // null: all songs have the same chance
  const List<config::BaseRewardTemplate>& ExtraRewards;
  config::CurrencyDefinition* Currency = nullptr;  // null: the box is free
  int Price = 0;
  RewardSource Source = {};
  std::optional<int> SecondSeed = {};            // the second seed of the generator; themed boxes set 0
  std::optional<std::string> NameInErrors = {};  // replaces Name in error messages
  config::FtueFlag* FlagToSet = nullptr;         // set with the purchase, because the shop's offers can depend on it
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
  Inject<UserFtueFlags> ftueFlags;
  Inject<UserRandoms> randoms;
};

}  // namespace lumaro::logic
