#pragma once
#include "logic/rewards/RewardKind.h"
#include "model/config/beatmaps.h"
#include "model/config/rewards.fwd.h"
#include "model/config/shop.fwd.h"

namespace lumaro::logic {

class CampaignGachaBoxesSystem;
class CampaignSongsSystem;
class CardGachaBoxSystem;
class FeatureFlags;
class GachaBoxSystem;
class LikedBeatmapsSystem;
class ProgressSteps;
class UnlockSongProcess;
class UserBeatmaps;
class UserCurrencies;
class UserRandoms;

// Gives money, songs, and boxes of songs or cards, for the kinds of rewards. All other code uses IRewardSystem.
class CampaignRewards final : public Object {
 public:
  using Grant = RewardGrant;

  void AddCurrency(config::CurrencyDefinition* currency, int amount, const Grant& grant);
  void AddBeatmap(config::BeatmapTemplate* beatmap, config::BeatmapRewardSource source, const Grant& grant);
  bool IsNewSong(const config::BeatmapTemplate* beatmap);

  // The steps of a box's contents have the box's step as their parent.
  void AddGachaBox(config::GachaBoxTemplate* box, const Grant& grant);
  void AddGachaBoxRewardFromTO(const model::GachaBoxRewardTO& reward, const Grant& grant,
                               Ptr<config::BoxOpeningVisual> visuals = {});
  Ref<TransactionStep> AddCardGachaBox(config::CardTemplate* card, int amount, const Grant& grant,
                                       Ptr<config::BoxOpeningVisual> visuals = {});
  void AddFeaturedSong(const model::FeaturedSongRewardTO& reward, const Grant& grant);

 private:
  // The player can have won the last song since a reward was promised, even by the same purchase. Then they get
  // something else. Null only if the content has nothing else.
  Ptr<config::BaseRewardTemplate> FindReplacement(const config::GachaBoxTemplate& box);
  Ptr<config::BaseRewardTemplate> FindReplacement(const config::CardTemplate& card, int amount, bool isInBundle);
  void AddReplacement(const Ptr<config::BaseRewardTemplate>& other, const Grant& grant);
  void OpenGachaBox(Ptr<model::GachaBoxTO> box, const Grant& grant);
  Ref<TransactionStep> OpenCardBox(Ptr<model::GachaBoxTO> box, const Grant& grant,
                                   Ptr<config::BoxOpeningVisual> visuals);

  Inject<CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<CardGachaBoxSystem> cardBoxes;
  Inject<config::ShopSettings> shopSettings;
  Inject<DiContainer> container;
  Inject<ProgressSteps> progress;
  Inject<FeatureFlags> featureFlags;
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<LikedBeatmapsSystem> likedBeatmaps;
  Inject<UnlockSongProcess> unlockSong;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserCurrencies> currencies;
  Inject<UserRandoms> randoms;
};

}  // namespace lumaro::logic
