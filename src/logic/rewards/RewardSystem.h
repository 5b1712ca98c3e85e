#pragma once
#include "logic/rewards/RewardKind.h"
#include "model/config/rewards.fwd.h"

namespace lumaro::logic {

class VexorPlayerData;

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
  Ptr<Reward> TryFindSongReplacementReward() override;

  static config::BeatmapRewardSource GetBeatmapRewardSource(RewardSource source);

  // ---- For the kinds of rewards
  template <class T> T& Ask() { return *container->Resolve<T>(); }
  template <class T> Ref<T> Create() { return container->Create<T>(); }
  void Give(Reward* reward, const Grant& grant);
  void Give(RewardTO& reward, const Grant& grant);

 private:
  Grant Begin(Ref<Transaction>& transaction, TransactionStep* parentStep, RewardSystemOptions options,
              std::optional<RewardSource> overrideRewardSource);

  Inject<DiContainer> container;
  Inject<GameConfig> gameConfig;
  Inject<VexorPlayerData> playerData;
};

}  // namespace lumaro::logic
