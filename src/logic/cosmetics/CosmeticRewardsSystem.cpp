#include "logic/cosmetics/CosmeticRewardsSystem.h"

#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/UserRandoms.h"
#include "logic/random/VexorRandom.h"
#include "logic/rewards/IRewardSystem.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

// The order in which cosmetics are drawn.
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
    for (CosmeticType type : kTypes) add(type, CollectionOf(type).IdsWithAnyTag({tag}));
  return found;
}

bool CosmeticRewardsSystem::IterateEligibleReward(const Box& box, std::vector<DrovikItem*>& outputItems) {
  const std::vector<Cosmetic> eligible = FindEligible(box);
  for (const Cosmetic& cosmetic : eligible) {
    DrovikItem* row = CollectionOf(cosmetic.type).RowOf(cosmetic.id);
    if (!Contains(outputItems, row)) outputItems.push_back(row);
  }
  return !eligible.empty();
}

bool CosmeticRewardsSystem::CanDraw(const Box& box, const config::BaseRewardTemplate& item) {
  Cosmetic cosmetic;
  if (const auto* icon = As<const config::ProfileIconRewardTemplate>(&item))
    cosmetic = {CosmeticType::ProfileIcon, icon->profileIcon_id};
  else if (const auto* card = As<const config::CallingCardRewardTemplate>(&item))
    cosmetic = {CosmeticType::CallingCard, card->callingCard_id};
  else if (const auto* skin = As<const config::TrackSkinRewardTemplate>(&item))
    cosmetic = {CosmeticType::TrackSkin, skin->trackSkin_id};
  else if (const auto* emoji = LiveOpsConfigExtensions::ResolveEmojiFromEmojiRewardTemplate(
               gameConfig->Root().GetDb<liveopsemojiconfig::LiveOpsEmojiConfig>(),
               As<const config::EmojiRewardTemplate>(&item)))
    cosmetic = {CosmeticType::Emoji, emoji->id};
  return Contains(FindEligible(box), cosmetic);
}

void CosmeticRewardsSystem::Cmd_UnlockCosmetic(
    const Box& box, Transaction* transaction, TransactionStep* parentStep, RewardSource source) {
  std::vector<Cosmetic> eligible = FindEligible(box);
  if (eligible.empty()) return;
  Cosmetic drawn = eligible[std::size_t(VexorRandom(randoms->GetNextRandomGachaSeed()).Range(0, int(eligible.size())))];
  if (transaction)
    transaction->AddStep(New<CosmeticRewardTransactionStep>(drawn.type, drawn.id, box), parentStep, source);
  // The step above presents it.
  CollectionOf(drawn.type).Cmd_Unlock(drawn.id, /*transaction=*/nullptr, parentStep, source);
}

CosmeticRewardsSystem::CosmeticBoxType CosmeticRewardsSystem::GetCosmeticBoxType(const Box& box) {
  std::vector<CosmeticType> inside;
  for (CosmeticType type : kTypes)
    if (!(box.*CosmeticCollection::ListFor(type)).empty() ||
        !IdsWithRewardTags(CollectionOf(type), box.rewardTags_id, /*unownedOnly=*/false).empty())
      inside.push_back(type);
  if (inside.size() != 1) return CosmeticBoxType::MixedMerch;
  switch (inside[0]) {
    case CosmeticType::TrackSkin: return CosmeticBoxType::TrackSkin;
    case CosmeticType::Emoji: return CosmeticBoxType::Emote;
    case CosmeticType::CallingCard: return CosmeticBoxType::Banner;
    default: return CosmeticBoxType::Avatar;
  }
}

std::vector<std::uint32_t> CosmeticRewardsSystem::IdsWithRewardTags(
    CosmeticCollection& collection, const Tags& tags, bool unownedOnly) const {
  if (!gameConfig->CosmeticSettings) return {};
  std::vector<std::uint32_t> ids = collection.IdsWithAnyTag(tags);
  if (unownedOnly) std::erase_if(ids, [&](std::uint32_t id) { return collection.IsUnlocked(id); });
  return ids;
}

CosmeticRewardsSystem::Tags CosmeticRewardsSystem::FallbackTags() const {
  return gameConfig->CosmeticSettings ? gameConfig->CosmeticSettings->fallbackRewardTags_id : Tags();
}

std::string CosmeticRewardsSystem::ToRewardString(const DrovikItem* item) {
  const auto describe = [](const auto& row) { return Concat(row.idLabel, " (", row.id, ")"); };
  if (const auto* card = As<const config::CallingCardTemplate>(item)) return describe(*card);
  if (const auto* emoji = As<const config::EmojiTemplate>(item)) return describe(*emoji);
  if (const auto* skin = As<const liveopstrackskinconfig::LiveOpsTrackSkinTemplate>(item)) return describe(*skin);
  if (const auto* icon = As<const liveopsprofileiconconfig::LiveOpsProfileIconTemplate>(item)) return describe(*icon);
  return "{ unsupported reward}";
}

Ptr<config::CosmeticGachaBoxRewardTemplate> CosmeticRewardsSystem::TryCreateReplacementCosmeticGachaBox(
    CosmeticType type, std::uint32_t excluded) {
  std::vector<std::uint32_t> ids = IdsWithRewardTags(CollectionOf(type), FallbackTags(), /*unownedOnly=*/true);
  std::erase(ids, excluded);
  auto box = New<Box>(gameConfig->Root());
  (*box).*CosmeticCollection::ListFor(type) = std::move(ids);
  return box;
}

void CosmeticRewardsSystem::Cmd_ResolveCosmeticsRemoved() {
  for (CosmeticType type :
       {CosmeticType::Emoji, CosmeticType::CallingCard, CosmeticType::TrackSkin, CosmeticType::ProfileIcon})
    CollectionOf(type).Cmd_ResolveRemoval();
}

VexorResult CosmeticRewardsSystem::Cmd_ClaimCosmeticRemovalReward(std::uint32_t cosmeticId, CosmeticType cosmeticType) {
  Ptr<Box> box;
  if (std::ranges::find(kTypes, cosmeticType) != std::end(kTypes))
    box = TryCreateReplacementCosmeticGachaBox(cosmeticType);
  Ptr<config::BaseRewardTemplate> reward;
  if (box && HasContentToBeRewarded(*box)) reward = box;
  else if (gameConfig->CosmeticSettings) reward = gameConfig->CosmeticSettings->secondaryCompensationReward;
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
