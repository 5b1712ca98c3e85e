#pragma once
#include "logic/rewards/RewardKind.h"
#include "model/config/beatmaps.h"
#include "model/config/rewards.fwd.h"
#include "model/config/shop.h"

namespace lumaro::logic {

class BeatmapPickerSystem;
class CampaignGachaBoxesSystem;
class CampaignSongsSystem;
class CardGachaBoxSystem;
class CosmeticRewardsSystem;
class FeatureFlags;
class GachaBoxSystem;
class LikedBeatmapsSystem;
class LiveOpsBundlesSystem;
class SeasonCmds;
class UnlockSongProcess;
class UserBeatmaps;
class UserRandoms;
class VexorPlayerData;

using model::CosmeticType;

// Gives rewards. RewardKind says how each kind is given.
class RewardSystem final : public Object, public IRewardSystem {
 public:
  using Grant = RewardGrant;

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

  // ---- For RewardKind and StoredRewardKind
  template <class T> T& Ask() { return *container->Resolve<T>(); }
  template <class T> Ref<T> Create() { return container->Create<T>(); }
  void Give(Reward* reward, const Grant& grant);
  void Give(RewardTO& reward, const Grant& grant);

  void AddCurrency(config::CurrencyDefinition* currency, int amount, const Grant& grant);
  void AddBeatmap(config::BeatmapTemplate* beatmap, config::BeatmapRewardSource source, const Grant& grant);
  bool IsNewSong(const config::BeatmapTemplate* beatmap);
  void AddCosmetic(CosmeticType type, std::uint32_t id, const Grant& grant);
  bool IsNewCosmetic(CosmeticType type, std::uint32_t id);
  Ptr<Reward> FindOtherCosmetics(CosmeticType type, std::uint32_t id);  // null if the player owns all of them

  // Rewards that contain others. The steps of the contents have the reward's step as their parent. They are in
  // BoxRewards.cpp.
  void AddGachaBox(config::GachaBoxTemplate* box, const Grant& grant);
  void AddGachaBoxRewardFromTO(const model::GachaBoxRewardTO& reward, const Grant& grant,
                               Ptr<config::BoxOpeningVisual> visuals = {});
  Ref<TransactionStep> AddCardGachaBox(config::CardTemplate* card, int amount, const Grant& grant,
                                       Ptr<config::BoxOpeningVisual> visuals = {});
  void AddFeaturedSong(const model::FeaturedSongRewardTO& reward, const Grant& grant);
  void AddLiveOpsBundle(const config::LiveOpsBundleRewardTemplate& reward, const Grant& grant);
  void AddLiveOpsBundle(const model::LiveOpsBundleRewardTO& bundle, const Grant& grant);

 private:
  Grant Begin(Ref<Transaction>& transaction, TransactionStep* parentStep, RewardSystemOptions options,
              std::optional<RewardSource> overrideRewardSource);
  void OpenGachaBox(Ptr<model::GachaBoxTO> box, const Grant& grant);
  Ref<TransactionStep> OpenCardBox(Ptr<model::GachaBoxTO> box, const Grant& grant,
                                   Ptr<config::BoxOpeningVisual> visuals);
  void AddCardsBundle(const model::LiveOpsBundleRewardTO& bundle, const Grant& grant);
  void AddDynamicGachaBundle(const model::LiveOpsBundleRewardTO& bundle, const Grant& grant);
  void AddDynamicBox(const model::GachaBoxRewardTO& reward, const model::LiveOpsBundleRewardTO& bundle,
                     const Grant& below);
  Ptr<RewardTO> PrepareGenericBundleReward(RewardTO& reward);

  Inject<BeatmapPickerSystem> picker;
  Inject<CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<CardGachaBoxSystem> cardBoxes;
  Inject<config::ShopSettings> shopSettings;
  Inject<CosmeticRewardsSystem> cosmetics;
  Inject<DiContainer> container;
  Inject<FeatureFlags> featureFlags;
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<GameConfig> gameConfig;
  Inject<LikedBeatmapsSystem> likedBeatmaps;
  Inject<LiveOpsBundlesSystem> bundles;
  Inject<SeasonCmds> seasons;
  Inject<UnlockSongProcess> unlockSong;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserCurrencies> currencies;
  Inject<UserRandoms> randoms;
  Inject<VexorPlayerData> playerData;
};

}  // namespace lumaro::logic
