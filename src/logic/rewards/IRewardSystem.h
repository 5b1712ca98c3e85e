#pragma once
#include "logic/transactions/Transaction.h"
#include "model/vantor.model.h"

namespace kestrun::config {
struct BaseRewardTemplate;
}

namespace lumaro::logic {

struct RewardSystemOptions {
  bool allowNegativeCurrencyRewards = false;  // a negative amount takes currency away
  bool capCurrenciesAtZero = false;           // but no more than there is
};

// The one way by which the rules give the player anything. Every grant is recorded in a transaction, which its caller
// completes once all of them are in.
class IRewardSystem {
 public:
  using Reward = config::BaseRewardTemplate;
  using RewardTO = model::BaseRewardTO;

  virtual ~IRewardSystem() = default;
  virtual Ref<Transaction> CreateTransaction(RewardSource source) = 0;

  // Without a transaction, one is made and returned. A step's source is `overrideRewardSource`, else the transaction's.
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

  // As it is stored until it is given: boxes have their songs, featured songs are chosen. None: this kind is not
  // stored.
  virtual Ptr<RewardTO> CalculateRewardTOFromTemplate(Reward* reward) = 0;

  // Would it give the player something new? Songs and cosmetics are given once.
  virtual bool HasContentToBeRewarded(Reward& reward) = 0;
  virtual bool HasContentToBeRewarded(const RewardTO& reward) = 0;
  // What to give in place of a box or of cards that have run out. For an owned cosmetic only the second one answers.
  virtual bool HasReplacementReward(const Reward& reward) = 0;
  virtual Ptr<Reward> TryCreateReplacementRewardTemplate(const Reward& reward) = 0;
};

}  // namespace lumaro::logic
