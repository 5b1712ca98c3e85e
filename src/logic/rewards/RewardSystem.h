#pragma once
#include "logic/rewards/IRewardSystem.h"
#include "model/config/beatmaps.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"
#include "model/liveopsemojiconfig.h"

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
class VexorPlayerData;

using model::CosmeticType;

// Gives every kind of reward. To add a kind, add its branch in Give, both for the template and for the stored record.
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
  bool HasReplacementReward(const Reward& reward) override;
  Ptr<Reward> TryCreateReplacementRewardTemplate(const Reward& reward) override;
  Ptr<Reward> FindRewardToGive(Reward& reward) override;

  static config::BeatmapRewardSource GetBeatmapRewardSource(RewardSource source);

 private:
  // The transaction, parent step and source for the steps of one grant.
  struct Grant {
    Transaction& transaction;
    TransactionStep* parentStep = nullptr;
    RewardSystemOptions options;
    RewardSource source = RewardSource::Unknown;

    Grant Below(TransactionStep* step) const { return {transaction, step, options, source}; }
  };
  struct Cosmetic {
    CosmeticType type = CosmeticType::Invalid;
    std::uint32_t id = 0;
  };

  Grant Begin(Ref<Transaction>& transaction, TransactionStep* parentStep, RewardSystemOptions options,
              std::optional<RewardSource> overrideRewardSource);
  void Give(Reward* reward, const Grant& grant);
  void Give(RewardTO& reward, const Grant& grant);
  void AddCurrency(config::CurrencyDefinition* currency, int amount, const Grant& grant);
  void AddBeatmap(config::BeatmapTemplate* beatmap, config::BeatmapRewardSource source, const Grant& grant);
  void AddCosmetic(Cosmetic cosmetic, const Grant& grant);
  std::optional<Cosmetic> FindCosmetic(const Reward& reward) const;
  static std::optional<Cosmetic> FindCosmetic(const RewardTO& reward);
  Ptr<RewardTO> CreateRecord(Reward& reward);

  // Rewards that contain others. The steps of the contents have the reward's step as their parent. They are in
  // BoxRewards.cpp.
  void AddGachaBox(config::GachaBoxTemplate* box, const Grant& grant);
  void OpenGachaBox(Ptr<model::GachaBoxTO> box, const Grant& grant);
  Ref<TransactionStep> OpenCardBox(Ptr<model::GachaBoxTO> box, const Grant& grant,
                                   Ptr<config::BoxOpeningVisual> visuals);
  void AddGachaBoxRewardFromTO(const model::GachaBoxRewardTO& reward, const Grant& grant,
                               Ptr<config::BoxOpeningVisual> visuals = {});
  Ref<TransactionStep> AddCardGachaBox(config::CardTemplate* card, int amount, const Grant& grant,
                                       Ptr<config::BoxOpeningVisual> visuals = {});
  void AddFeaturedSong(const model::FeaturedSongRewardTO& reward, const Grant& grant);
  void AddLiveOpsBundle(const config::LiveOpsBundleRewardTemplate& reward, const Grant& grant);
  void AddLiveOpsBundle(const model::LiveOpsBundleRewardTO& bundle, const Grant& grant);
  void AddCardsBundle(const model::LiveOpsBundleRewardTO& bundle, const Grant& grant);
  void AddDynamicGachaBundle(const model::LiveOpsBundleRewardTO& bundle, const Grant& grant);
  void AddDynamicBox(const model::GachaBoxRewardTO& reward, const model::LiveOpsBundleRewardTO& bundle,
                     const Grant& below);
  Ptr<RewardTO> PrepareGenericBundleReward(RewardTO& reward);

  Inject<BeatmapPickerSystem> picker;
  Inject<CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<CardGachaBoxSystem> cardBoxes;
  Inject<CasesSystem> cases;
  Inject<config::ShopSettings> shopSettings;
  Inject<CosmeticRewardsSystem> cosmetics;
  Inject<DiContainer> container;
  Inject<FeatureFlags> featureFlags;
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<GameConfig> gameConfig;
  Inject<HardGates> hardGates;
  Inject<LikedBeatmapsSystem> likedBeatmaps;
  Inject<LiveOpsBundlesSystem> bundles;
  Inject<liveopsemojiconfig::LiveOpsEmojiConfig> emojiConfig;
  Inject<SeasonCmds> seasons;
  Inject<UnlockSongProcess> unlockSong;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserCurrencies> currencies;
  Inject<UserRandoms> randoms;
  Inject<UserStarMilestones> starMilestones;
  Inject<VexorPlayerData> playerData;
};

}  // namespace lumaro::logic
