#pragma once
#include "logic/cosmetics/CosmeticSteps.h"

namespace lumaro::logic {

class CosmeticRewardsSystem;
class FeatureFlags;

// Removes cosmetics from the profile that are no longer in the content, at the start of a session.
class CosmeticRemovalResolver final : public Object {
 public:
  void ResolveCosmeticsRemoved();

 private:
  // Marks all steps of transactions with such cosmetics as seen.
  void SanitiseCosmeticUnlockableTransactionsForCosmeticRemoval();
  bool ShowsRemovedCosmetic(const Transaction& transaction);
  template <class TUnlockedStep> bool UnlocksRemoved(const Transaction& transaction, CosmeticType type);
  bool IsRemoved(CosmeticType type, std::uint32_t id);  // false for id 0

  Inject<CosmeticRewardsSystem> cosmetics;
  Inject<FeatureFlags> featureFlags;
  Inject<UserTransactions> transactions;
};

}  // namespace lumaro::logic
