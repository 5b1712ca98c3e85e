#pragma once
#include "logic/rewards/transactions/Transaction.h"
#include "model/vantor.model.h"
#include "model/vantor.model/rewards.fwd.h"

namespace kestrun::config {
struct BaseRewardTemplate;
}

namespace lumaro::logic {

struct RewardSystemOptions {
  bool allowNegativeCurrencyRewards = false;  // a negative amount takes currency from the player
  bool capCurrenciesAtZero = false;           // but the balance never becomes negative
};

// Gives rewards to the player. The rules must use this for every grant. Each grant is recorded in a transaction, which
// the caller completes after the last one.
class IRewardSystem {
 public:
  using Reward = config::BaseRewardTemplate;
  using RewardTO = model::BaseRewardTO;

  virtual ~IRewardSystem() = default;
  virtual Ref<Transaction> CreateTransaction(RewardSource source) = 0;

  // Without a transaction, creates one and returns it. The source of a step is `overrideRewardSource`, or else that of
  // the transaction.
  virtual Ref<Transaction> AddRewardFromTemplate(
      Reward* reward, Transaction* transaction, TransactionStep* parentStep = nullptr, RewardSystemOptions options = {},
      std::optional<RewardSource> overrideRewardSource = {}) = 0;
  virtual Ref<Transaction> AddRewardFromTO(
      RewardTO& reward, Transaction* transaction, TransactionStep* parentStep = nullptr,
      RewardSystemOptions options = {}, std::optional<RewardSource> overrideRewardSource = {}) = 0;
  Ref<Transaction> AddRewardsFromTemplate(
      const List<Reward>& rewards, Ref<Transaction> transaction, TransactionStep* parentStep = nullptr,
      RewardSystemOptions options = {}, std::optional<RewardSource> overrideRewardSource = {});
  Ref<Transaction> AddRewardsFromTO(
      const List<RewardTO>& rewards, Ref<Transaction> transaction, TransactionStep* parentStep = nullptr,
      RewardSystemOptions options = {}, std::optional<RewardSource> overrideRewardSource = {});

  // Returns the record for storing a reward that is given later. Boxes then have their songs already. Null if this kind
  // is not stored.
  virtual Ptr<RewardTO> CalculateRewardTOFromTemplate(Reward* reward) = 0;

  // Whether the reward would give the player something new. Songs and cosmetics are given only once.
  virtual bool HasContentToBeRewarded(Reward& reward) = 0;
  virtual bool HasContentToBeRewarded(const RewardTO& reward) = 0;
  // The replacement for a box or for cards that cannot be given. For a cosmetic that the player owns, only the second
  // function returns one.
  virtual bool HasReplacementReward(const Reward& reward) = 0;
  virtual Ptr<Reward> TryCreateReplacementRewardTemplate(const Reward& reward) = 0;
  // Returns what the player gets: the reward, or something else of worth if they own all that it could give. Null only
  // if the content has nothing else.
  virtual Ptr<Reward> FindRewardToGive(Reward& reward) = 0;
  // Returns what the player gets in place of songs and cards when they own all songs.
  virtual Ptr<Reward> TryFindSongReplacementReward() = 0;
};

}  // namespace lumaro::logic
