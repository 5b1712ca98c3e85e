#include "logic/cosmetics/CosmeticCollection.h"

#include "core/text/Utf16.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/UserBasicInfo.h"
#include "logic/profile/UserRoosters.h"
#include "logic/random/VexorRandom.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/utilities/HashBuilder.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

using Box = config::CosmeticGachaBoxRewardTemplate;

static constexpr struct {
  CosmeticType type;
  const char* roosterPrefix;
  const char* name;
  std::vector<std::uint32_t> Box::* listInBox;
} kKinds[] = {
    {CosmeticType::CallingCard, UserRoosters::CallingCards_Prefix, "Calling card", &Box::banners_id},
    {CosmeticType::Emoji, UserRoosters::Emojis_Prefix, "Emoji", &Box::emotes_id},
    {CosmeticType::TrackSkin, UserRoosters::TrackSkins_Prefix, "Track skin", &Box::trackSkins_id},
    {CosmeticType::ProfileIcon, UserRoosters::ProfileIcon_Prefix, "Profile Icon", &Box::profileIcons_id}};

static const auto& KindOf(CosmeticType type) {
  for (auto& kind : kKinds)
    if (kind.type == type) return kind;
  throw InvalidOperationError("There is no such kind of cosmetic");
}

std::vector<std::uint32_t> Box::* CosmeticCollection::ListFor(CosmeticType type) { return KindOf(type).listInBox; }
std::string CosmeticCollection::RoosterPrefix() const { return KindOf(Type()).roosterPrefix; }

DrovikRoot& CosmeticCollection::Root() const { return gameConfig->Root(); }

int CosmeticCollection::HashCode() {
  HashBuilder hash;
  return hash.AddUintList(OwnedIds());
}

void CosmeticCollection::Add(Id id) {
  if (id != 0 && !IsUnlocked(id)) Append(id);
}

void CosmeticCollection::Cmd_Unlock(Id id, Transaction* transaction, TransactionStep* parentStep, RewardSource source) {
  if (transaction) transaction->AddStep(CreateUnlockedStep(id), parentStep, source);
  Add(id);
  roosters->Cmd_Add(GetNewRoosterQueryFor(id));
}

void CosmeticCollection::Cmd_ResolveRemoval() {
  std::vector<Id> owned = OwnedIds();
  for (std::size_t i = owned.size(); i-- > 0;) {
    Id id = owned[i];
    if (id == 0 || DoesExist(id)) continue;
    events->Dispatch(CosmeticRemovedEvent{Type(), id});
    Logger::LogCh("CosmeticRemoval", KindOf(Type()).name, "has become null,", id);
    BeforeRemoval(id);
    RemoveAt(i);
    AfterRemoval(id);
    Ref<Transaction> notice = rewardSystem->CreateTransaction(RewardSource::CosmeticRemoval);
    notice->AddStep(New<CosmeticRemovedTransactionStep>(gameConfig->Root(), id, Type()));
    notice->Complete();
  }
}

std::optional<std::uint32_t> CosmeticCollection::PickForPlayer() {
  std::vector<Id> candidates = OwnedIds();
  std::erase_if(candidates, [&](Id id) { return !DoesExist(id); });
  if (candidates.empty()) return {};
  VexorRandom random(core::StringHash32(core::ToUtf16(basicInfo->Clide())));
  return candidates[std::size_t(random.Range(0, int(candidates.size())))];
}

}  // namespace lumaro::logic
