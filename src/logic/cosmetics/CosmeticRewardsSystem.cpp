#include "logic/cosmetics/CosmeticRewardsSystem.h"

#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/UserRandoms.h"
#include "logic/random/VexorRandom.h"
#include "logic/rewards/IRewardSystem.h"
#include "model/config/game.h"

namespace lumaro::logic {

// Draws go through them in this order.
static constexpr CosmeticType kTypes[] = {
    CosmeticType::CallingCard, CosmeticType::Emoji, CosmeticType::TrackSkin, CosmeticType::ProfileIcon};

CosmeticCollection& CosmeticRewardsSystem::CollectionOf(CosmeticType type) {
  switch (type) {
    case CosmeticType::CallingCard: return *callingCards;
    case CosmeticType::Emoji: return *emojis;
    case CosmeticType::TrackSkin: return *trackSkins;
    case CosmeticType::ProfileIcon: return *profileIcons;
    case CosmeticType::Invalid: break;
  }
  throw InvalidOperationError("There is no such kind of cosmetic");
}

std::vector<CosmeticRewardsSystem::Cosmetic> CosmeticRewardsSystem::FindEligible(const Box& box) {
  std::vector<Cosmetic> found;
  auto add = [&](CosmeticType type, const std::vector<std::uint32_t>& ids) {
    for (std::uint32_t id : ids)
      if (CollectionOf(type).DoesExist(id) && !CollectionOf(type).IsUnlocked(id) && !Contains(found, {type, id}))
        found.push_back({type, id});
  };
  for (CosmeticType type : kTypes) add(type, box.*CosmeticCollection::ListFor(type));
  for (std::uint32_t tag : box.rewardTags_id)
    for (CosmeticType type : kTypes) add(type, CollectionOf(type).IdsWithTag(tag));
  return found;
}

void CosmeticRewardsSystem::Cmd_UnlockCosmetic(
    const Box& box, Transaction* transaction, TransactionStep* parentStep, RewardSource source) {
  std::vector<Cosmetic> eligible = FindEligible(box);
  if (eligible.empty()) return;
  Cosmetic drawn = eligible[std::size_t(VexorRandom(randoms->GetNextRandomGachaSeed()).Range(0, int(eligible.size())))];
  if (transaction)
    transaction->AddStep(New<CosmeticRewardTransactionStep>(drawn.type, drawn.id, box), parentStep, source);
  CollectionOf(drawn.type).Cmd_Unlock(drawn.id, transaction, parentStep, source);
}

CosmeticRewardsSystem::CosmeticBoxType CosmeticRewardsSystem::GetCosmeticBoxType(const Box& box) {
  std::vector<CosmeticType> inside;
  for (CosmeticType type : kTypes)
    if (!(box.*CosmeticCollection::ListFor(type)).empty() ||
        AnyOf(box.rewardTags_id, [&](auto tag) { return !CollectionOf(type).IdsWithTag(tag).empty(); }))
      inside.push_back(type);
  if (inside.size() != 1) return CosmeticBoxType::MixedMerch;
  switch (inside[0]) {
    case CosmeticType::TrackSkin: return CosmeticBoxType::TrackSkin;
    case CosmeticType::Emoji: return CosmeticBoxType::Emote;
    case CosmeticType::CallingCard: return CosmeticBoxType::Banner;
    default: return CosmeticBoxType::Avatar;
  }
}

Ptr<config::CosmeticGachaBoxRewardTemplate> CosmeticRewardsSystem::TryCreateReplacementBox(
    CosmeticType type, std::uint32_t excluded) {
  if (type == CosmeticType::Invalid || !gameConfig->CosmeticSettings) return {};
  auto box = New<Box>(gameConfig->Root());
  std::vector<std::uint32_t>& ids = (*box).*CosmeticCollection::ListFor(type);
  for (std::uint32_t tag : gameConfig->CosmeticSettings->fallbackRewardTags_id)
    for (std::uint32_t id : CollectionOf(type).IdsWithTag(tag))
      if (id != excluded && !CollectionOf(type).IsUnlocked(id) && !Contains(ids, id)) ids.push_back(id);
  return ids.empty() ? Ptr<Box>() : box;
}

VexorResult CosmeticRewardsSystem::Cmd_ClaimCosmeticRemovalReward(std::uint32_t cosmeticId, CosmeticType cosmeticType) {
  Ptr<Box> box = TryCreateReplacementBox(cosmeticType);
  Ptr<config::BaseRewardTemplate> reward = box;
  if (!reward && gameConfig->CosmeticSettings) reward = gameConfig->CosmeticSettings->secondaryCompensationReward;
  Ref<Transaction> transaction;
  if (reward) {
    transaction = rewardSystem->CreateTransaction(RewardSource::CosmeticRemoval);
    rewardSystem->AddRewardFromTemplate(reward.get(), transaction.get());
    transaction->Complete();
  }
  events->Dispatch(CosmeticRemovalCompensationEvent{
      cosmeticId, cosmeticType, box, AuditHelpers::GetBalanceChanges(transaction.get())});
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
