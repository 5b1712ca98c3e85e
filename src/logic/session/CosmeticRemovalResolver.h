#pragma once
#include "logic/cosmetics/CosmeticSteps.h"

namespace lumaro::logic {

class CosmeticRewardsSystem;
class FeatureFlags;

// At the start of a session, takes the cosmetics that have left the content out of the profile.
class CosmeticRemovalResolver final : public Object {
 public:
  void ResolveCosmeticsRemoved();

 private:
  // Marks all steps seen of every transaction that would show such a cosmetic.
  void SanitiseCosmeticUnlockableTransactionsForCosmeticRemoval();
  bool ShowsRemovedCosmetic(const Transaction& transaction);
  template <class TUnlockedStep> bool UnlocksRemoved(const Transaction& transaction, CosmeticType type);
  bool IsRemoved(CosmeticType type, std::uint32_t id);  // false for id 0

  Inject<CosmeticRewardsSystem> cosmetics;
  Inject<FeatureFlags> featureFlags;
  Inject<UserTransactions> transactions;
};

}  // namespace lumaro::logic
