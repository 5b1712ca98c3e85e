#pragma once
#include "logic/rewards/IRewardSystem.h"
#include "model/config/beatmaps.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"

namespace lumaro::logic {

class CampaignGachaBoxesSystem;
class CampaignSongsSystem;
class HardGates;
class UnlockSongProcess;
class UserBeatmaps;
class UserStarMilestones;

// Knows every kind of reward. To add one: its function, and its line in the table of the .cpp.
class RewardSystem final : public Object, public IRewardSystem {
 public:
  static constexpr int CanNotRewardStars = 2950;

  Ref<Transaction> CreateTransaction(RewardSource source) override;
  Ref<Transaction> AddRewardFromTemplate(Reward* reward, Transaction* transaction, TransactionStep* parentStep, RewardSystemOptions options,
                                         std::optional<RewardSource> overrideRewardSource) override;
  Ref<Transaction> AddRewardFromTO(RewardTO& reward, Transaction* transaction, TransactionStep* parentStep, RewardSystemOptions options,
                                   std::optional<RewardSource> overrideRewardSource) override;
  bool HasContentToBeRewarded(Reward& reward) override;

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
  void AddUnlimitedPlay(const model::UnlimitedPlayRewardTO& reward, const Grant& grant);

 private:
  Grant Begin(Ref<Transaction>& transaction, TransactionStep* parentStep, RewardSystemOptions options, std::optional<RewardSource> overrideRewardSource);

  Inject<CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<DiContainer> container;
  Inject<HardGates> hardGates;
  Inject<UnlockSongProcess> unlockSong;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserCurrencies> currencies;
  Inject<UserStarMilestones> starMilestones;
};

}  // namespace lumaro::logic
