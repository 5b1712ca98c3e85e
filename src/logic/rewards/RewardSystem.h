#pragma once
#include "logic/rewards/IRewardSystem.h"
#include "model/config/beatmaps.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"

namespace lumaro::logic {

class BeatmapPickerSystem;
class CampaignGachaBoxesSystem;
class CampaignSongsSystem;
class CardGachaBoxSystem;
class CasesSystem;
class CosmeticRewardsSystem;
class FeatureFlags;
class GachaBoxSystem;
class HardGates;
class LikedBeatmapsSystem;
class LiveOpsBundlesSystem;
class SeasonCmds;
class UnlockSongProcess;
class UserBeatmaps;
class UserRandoms;
class UserStarMilestones;

using model::CosmeticType;

// Knows every kind of reward. To add one: its function, and its line in the table of the .cpp.
class RewardSystem final : public Object, public IRewardSystem {
 public:
  Ref<Transaction> CreateTransaction(RewardSource source) override;
  Ref<Transaction> AddRewardFromTemplate(
      Reward* reward, Transaction* transaction, TransactionStep* parentStep, RewardSystemOptions options,
      std::optional<RewardSource> overrideRewardSource) override;
  Ref<Transaction> AddRewardFromTO(
      RewardTO& reward, Transaction* transaction, TransactionStep* parentStep, RewardSystemOptions options,
      std::optional<RewardSource> overrideRewardSource) override;
  Ptr<RewardTO> CalculateRewardTOFromTemplate(Reward* reward) override;
  bool HasContentToBeRewarded(Reward& reward) override;
  bool HasContentToBeRewarded(const RewardTO& reward) override;
  bool HasReplacementReward(const Reward& reward) override { return !!TryCreateReplacementRewardTemplate(reward); }
  Ptr<Reward> TryCreateReplacementRewardTemplate(const Reward& reward) override;

  static config::BeatmapRewardSource GetBeatmapRewardSource(RewardSource source);

  // One grant on its way.
  struct Grant {
    Transaction& transaction;
    TransactionStep* parentStep = nullptr;
    RewardSystemOptions options;
    RewardSource source = RewardSource::Unknown;
  };
  void AddCurrency(config::CurrencyDefinition* currency, int amount, const Grant& grant);
  void AddBeatmap(config::BeatmapTemplate* beatmap, config::BeatmapRewardSource source, const Grant& grant);
  void AddVenue(config::VenueTemplate* venue, const Grant& grant);
  void AddHardGatePass(const config::HardGatePassRewardTemplate& pass, const Grant& grant);
  void AddCosmetic(CosmeticType type, std::uint32_t id, const Grant& grant);
  void AddCosmeticBox(const config::CosmeticGachaBoxRewardTemplate& box, const Grant& grant);
  void AddSeasonLevels(int count, const Grant& grant);
  void AddSeasonSong(const Grant& grant);
  void AddSeasonPass(const config::SeasonPremiumPassRewardTemplate& pass, const Grant& grant);
  void AddUnlimitedPlay(const model::UnlimitedPlayRewardTO& reward, const Grant& grant);

  // Rewards that hold others; those come as steps below their own. In BoxRewards.cpp.
  void AddGachaBox(config::GachaBoxTemplate* box, const Grant& grant);
  void AddGachaBoxRewardFromTO(const model::GachaBoxRewardTO& reward, const Grant& grant,
                               Ptr<config::BoxOpeningVisual> visuals = {});
  Ref<TransactionStep> AddCardGachaBox(config::CardTemplate* card, int amount, const Grant& grant,
                                       Ptr<config::BoxOpeningVisual> visuals = {});
  void AddFeaturedSong(const model::FeaturedSongRewardTO& reward, const Grant& grant);
  void AddLiveOpsBundle(const model::LiveOpsBundleRewardTO& bundle, const Grant& grant);
  // nothing when it cannot be bought either
  void AddLiveOpsBundle(const config::LiveOpsBundleRewardTemplate& reward, const Grant& grant);

 private:
  Grant Begin(Ref<Transaction>& transaction, TransactionStep* parentStep, RewardSystemOptions options,
              std::optional<RewardSource> overrideRewardSource);

  void Open(Ptr<model::GachaBoxTO> box, const Grant& grant);
  void AddAll(const model::LiveOpsBundleRewardTO& bundle, const Grant& below, auto isWanted);
  void AddDynamicBox(const model::GachaBoxRewardTO& reward, const model::LiveOpsBundleRewardTO& bundle,
                     const Grant& below);
  Ptr<model::BaseRewardTO> WithReplacement(model::BaseRewardTO& reward);

  Inject<BeatmapPickerSystem> picker;
  Inject<CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<CardGachaBoxSystem> cardBoxes;
  Inject<CasesSystem> cases;
  Inject<CosmeticRewardsSystem> cosmetics;
  Inject<DiContainer> container;
  Inject<FeatureFlags> featureFlags;
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<GameConfig> gameConfig;
  Inject<HardGates> hardGates;
  Inject<LikedBeatmapsSystem> likedBeatmaps;
  Inject<LiveOpsBundlesSystem> bundles;
  Inject<SeasonCmds> seasons;
  Inject<UnlockSongProcess> unlockSong;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserCurrencies> currencies;
  Inject<UserRandoms> randoms;
  Inject<UserStarMilestones> starMilestones;
};

}  // namespace lumaro::logic
