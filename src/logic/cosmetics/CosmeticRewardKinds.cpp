#include "logic/cosmetics/CosmeticKinds.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "logic/cosmetics/LiveOpsConfigExtensions.h"
#include "logic/rewards/RewardSystem.h"
#include "model/vantor.model/cosmetics.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

using namespace config;

static void AddCosmetic(RewardSystem& rules, CosmeticType type, std::uint32_t id, const RewardGrant& grant) {
  CosmeticCollection& collection = rules.Ask<CosmeticRewardsSystem>().CollectionOf(type);
  if (collection.DoesExist(id)) collection.Cmd_Unlock(id, &grant.transaction, grant.parentStep, grant.source);
}

static bool IsNewCosmetic(RewardSystem& rules, CosmeticType type, std::uint32_t id) {
  CosmeticCollection& collection = rules.Ask<CosmeticRewardsSystem>().CollectionOf(type);
  return collection.DoesExist(id) && !collection.IsUnlocked(id);
}

static Ptr<BaseRewardTemplate> FindOtherCosmetics(RewardSystem& rules, CosmeticType type, std::uint32_t id) {
  auto others = rules.Ask<CosmeticRewardsSystem>().TryCreateReplacementCosmeticGachaBox(type, id);
  if (!rules.Ask<CosmeticRewardsSystem>().HasContentToBeRewarded(*others)) return {};
  return others;
}

static RewardKind CosmeticBox() {
  RewardKindOf<CosmeticGachaBoxRewardTemplate> kind;
  kind.name = "Cosmetic Reward";
  kind.isCosmetic = true;
  kind.give = [](auto& box, RewardSystem& rules, auto& grant) {
    rules.Ask<CosmeticRewardsSystem>().Cmd_UnlockCosmetic(box, &grant.transaction, grant.parentStep, grant.source);
  };
  const auto store = [](auto& box, auto&) {
    auto record = New<model::CosmeticGachaBoxRewardTO>(box.Root());
    record->cosmeticGachaBoxTemplate = &box;
    record->Source = RewardSource::IAP;
    return record;
  };
  kind.store = store;
  kind.storeInBundle = store;
  kind.hasContent = [](auto& box, RewardSystem& rules) {
    return rules.Ask<CosmeticRewardsSystem>().HasContentToBeRewarded(box);
  };
  return kind;
}

// An item that a player can own only once.
template <class TReward, class TRecord, class TItem>
static RewardKind CosmeticItem(const char* name, CosmeticType type, std::function<std::uint32_t(const TReward&)> idOf,
                               TItem* (TReward::*item)() const, void (TRecord::*setItem)(TItem*)) {
  RewardKindOf<TReward> kind;
  kind.name = name;
  kind.isCosmetic = true;
  kind.give = [=](auto& reward, RewardSystem& rules, auto& grant) { AddCosmetic(rules, type, idOf(reward), grant); };
  const auto store = [=](auto& reward, auto&) {
    auto record = New<TRecord>(reward.Root());
    std::invoke(setItem, *record, std::invoke(item, reward));
    record->Source = RewardSource::IAP;
    return record;
  };
  kind.store = store;
  kind.storeInBundle = store;
  kind.hasContent = [=](auto& reward, RewardSystem& rules) { return IsNewCosmetic(rules, type, idOf(reward)); };
  kind.replace = [=](auto& reward, RewardSystem& rules) { return FindOtherCosmetics(rules, type, idOf(reward)); };
  return kind;
}

static RewardKind Emoji() {
  const auto idOf = [](const EmojiRewardTemplate& reward) {
    const auto* emojis = reward.Root().GetDb<liveopsemojiconfig::LiveOpsEmojiConfig>();
    const auto* emoji = LiveOpsConfigExtensions::ResolveEmojiFromEmojiRewardTemplate(emojis, &reward);
    return emoji ? emoji->id : 0;
  };
  return CosmeticItem<EmojiRewardTemplate>(
      "Emoji Reward", CosmeticType::Emoji, idOf, &EmojiRewardTemplate::emoji, &model::EmojiRewardTO::set_emojiTemplate);
}

static RewardKind ProfileIcon() {
  using T = ProfileIconRewardTemplate;
  return CosmeticItem<T>("Profile Icon Reward", CosmeticType::ProfileIcon, &T::profileIcon_id, &T::profileIcon,
                         &model::ProfileIconRewardTO::set_profileIconTemplate);
}

static RewardKind CallingCard() {
  using T = CallingCardRewardTemplate;
  return CosmeticItem<T>("Calling Card Reward", CosmeticType::CallingCard, &T::callingCard_id, &T::callingCard,
                         &model::CallingCardRewardTO::set_callingCardTemplate);
}

static RewardKind TrackSkin() {
  using T = TrackSkinRewardTemplate;
  return CosmeticItem<T>("Track Skin Reward", CosmeticType::TrackSkin, &T::trackSkin_id, &T::trackSkin,
                         &model::TrackSkinRewardTO::set_trackSkinTemplate);
}

std::vector<RewardKind> CosmeticRewardKinds() {
  return {CosmeticBox(), Emoji(), ProfileIcon(), CallingCard(), TrackSkin()};
}

// ---- The stored ones

using namespace model;

static StoredRewardKind StoredCosmeticBox() {
  StoredRewardKindOf<CosmeticGachaBoxRewardTO> kind;
  kind.give = [](auto& box, RewardSystem& rules, auto& grant) {
    // The player may have won its last cosmetic since it was stored.
    if (box.cosmeticGachaBoxTemplate) rules.Give(rules.FindRewardToGive(*box.cosmeticGachaBoxTemplate).get(), grant);
  };
  kind.toTemplate = [](auto& box) { return box.cosmeticGachaBoxTemplate; };
  return kind;
}

template <class TRecord, class TReward>
static StoredRewardKind StoredCosmetic(std::uint32_t TRecord::* storedId, std::uint32_t TReward::* shownId) {
  StoredRewardKindOf<TRecord> kind;
  const auto toTemplate = [=](const TRecord& cosmetic) {
    auto shown = New<TReward>(cosmetic.Root());
    (*shown).*shownId = cosmetic.*storedId;
    return shown;
  };
  // The player may have won it since it was stored.
  kind.give = [=](auto& cosmetic, RewardSystem& rules, auto& grant) {
    rules.Give(rules.FindRewardToGive(*toTemplate(cosmetic)).get(), grant);
  };
  kind.toTemplate = toTemplate;
  return kind;
}

std::vector<StoredRewardKind> StoredCosmeticRewardKinds() {
  return {StoredCosmeticBox(), StoredCosmetic(&EmojiRewardTO::emojiTemplate_id, &EmojiRewardTemplate::emoji_id),
          StoredCosmetic(&ProfileIconRewardTO::profileIconTemplate_id, &ProfileIconRewardTemplate::profileIcon_id),
          StoredCosmetic(&CallingCardRewardTO::callingCardTemplate_id, &CallingCardRewardTemplate::callingCard_id),
          StoredCosmetic(&TrackSkinRewardTO::trackSkinTemplate_id, &TrackSkinRewardTemplate::trackSkin_id)};
}

}  // namespace lumaro::logic
