/*
 * Deals in two stages with cosmetics that the content no longer has. If the feature flag allows
 * it, unseen transactions that refer to such a cosmetic are first marked as seen; then the
 * collections of the four types resolve their own removals. Both kinds of transaction step are
 * judged by the same test, which asks the collection of the type whether the id exists.
 */
#include "logic/session/CosmeticRemovalResolver.h"

#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "logic/features/FeatureFlags.h"

namespace lumaro::logic {

void CosmeticRemovalResolver::ResolveCosmeticsRemoved() {
  if (featureFlags->ResolveTransactionsAfterCosmeticsRemoval())
    SanitiseCosmeticUnlockableTransactionsForCosmeticRemoval();
  for (CosmeticType type :
       {CosmeticType::Emoji, CosmeticType::CallingCard, CosmeticType::TrackSkin, CosmeticType::ProfileIcon})
    cosmetics->CollectionOf(type).Cmd_ResolveRemoval();
}

void CosmeticRemovalResolver::SanitiseCosmeticUnlockableTransactionsForCosmeticRemoval() {
  // The loop walks a copy of the list, so it does not depend on the list staying unchanged while
  // steps are marked. One removed cosmetic is enough to mark the whole transaction, with its other
  // rewards.
  for (const Ref<Transaction>& transaction : std::vector(transactions->UnSeenTransactions()))
    if (ShowsRemovedCosmetic(*transaction)) transactions->MarkAllTransactionStepsSeen(*transaction);
}

bool CosmeticRemovalResolver::IsRemoved(CosmeticType type, std::uint32_t id) {
  return id != 0 && !cosmetics->CollectionOf(type).DoesExist(id);
}

template <class TUnlockedStep> bool CosmeticRemovalResolver::UnlocksRemoved(
    const Transaction& transaction, CosmeticType type) {
  return AnyOf(transaction.FindStepsForType<TUnlockedStep>(), [&](const TUnlockedStep* step) {
    return IsRemoved(type, step->CosmeticId());
  });
}

bool CosmeticRemovalResolver::ShowsRemovedCosmetic(const Transaction& transaction) {
  for (const auto* step : transaction.FindStepsForType<CosmeticRewardTransactionStep>()) {
    const model::CosmeticRewardTransactionStepTO& won = *step->StepTO;
    // Ids of 0 are passed over: with trackSkin_id 7 unknown to its collection and the other three
    // ids 0, the first three checks are false and the last one returns true.
    if (IsRemoved(CosmeticType::Emoji, won.emoji_id) || IsRemoved(CosmeticType::CallingCard, won.callingCard_id) ||
        IsRemoved(CosmeticType::ProfileIcon, won.profileIcon_id) ||
        IsRemoved(CosmeticType::TrackSkin, won.trackSkin_id))
      return true;
  }
  return UnlocksRemoved<EmojiUnlockedTransactionStep>(transaction, CosmeticType::Emoji) ||
         UnlocksRemoved<CallingCardUnlockedTransactionStep>(transaction, CosmeticType::CallingCard) ||
         UnlocksRemoved<ProfileIconUnlockedTransactionStep>(transaction, CosmeticType::ProfileIcon) ||
         UnlocksRemoved<TrackSkinUnlockedTransactionStep>(transaction, CosmeticType::TrackSkin);
}

}  // namespace lumaro::logic
