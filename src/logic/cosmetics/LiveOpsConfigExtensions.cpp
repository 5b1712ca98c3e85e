#include "logic/cosmetics/LiveOpsConfigExtensions.h"

#include "model/config/cosmetics.h"
#include "model/config/rewards.h"
#include "model/vantor.model.h"
#include "model/vantor.model/cosmetics.h"
#include "model/vantor.model/social.h"

namespace lumaro::logic {

LiveOpsConfigExtensions::Emoji* LiveOpsConfigExtensions::MapLegacyEmojiIdToLiveOpsEmoji(
    const Config* config, std::uint32_t emojiTemplateId) {
  return config ? config->LiveOpsEmojis.ById(emojiTemplateId) : nullptr;
}

LiveOpsConfigExtensions::Emoji* LiveOpsConfigExtensions::MapLegacyEmojiToLiveOpsEmoji(
    const Config* config, const config::EmojiTemplate* emojiTemplate) {
  return emojiTemplate ? MapLegacyEmojiIdToLiveOpsEmoji(config, emojiTemplate->id) : nullptr;
}

LiveOpsConfigExtensions::Emoji* LiveOpsConfigExtensions::ResolveLegacyAndNewEmoji(
    const Config* config, std::optional<std::uint32_t> legacyEmojiTemplateId) {
  return legacyEmojiTemplateId ? MapLegacyEmojiIdToLiveOpsEmoji(config, *legacyEmojiTemplateId) : nullptr;
}

LiveOpsConfigExtensions::Emoji* LiveOpsConfigExtensions::ResolveLegacyAndNewEmoji(
    const Config* config, Emoji* liveOpsEmojiTemplate, std::optional<std::uint32_t> legacyEmojiTemplateId) {
  if (liveOpsEmojiTemplate) return liveOpsEmojiTemplate;
  if (!legacyEmojiTemplateId || !config) return nullptr;
  if (Emoji* mapped = MapLegacyEmojiIdToLiveOpsEmoji(config, *legacyEmojiTemplateId)) return mapped;
  return config->LiveOpsEmojis.empty() ? nullptr : &*config->LiveOpsEmojis.begin();
}

LiveOpsConfigExtensions::Emoji* LiveOpsConfigExtensions::ResolveEmojiFromShowdownPlayerStatus(
    const Config* config, const commands::ShowdownPlayerStatus* status) {
  return config && status ? ResolveLegacyAndNewEmoji(config, status->emote(), status->emote_id) : nullptr;
}

LiveOpsConfigExtensions::Emoji* LiveOpsConfigExtensions::ResolveEmojiFromFriendBragTO(
    const Config* config, const model::FriendBragTO* friendBragTO) {
  if (!config || !friendBragTO) return nullptr;
  return ResolveLegacyAndNewEmoji(config, friendBragTO->emote_new(), friendBragTO->emote_legacy_id);
}

LiveOpsConfigExtensions::Emoji* LiveOpsConfigExtensions::ResolveEmojiFromEmojiRewardTemplate(
    const Config* config, const config::EmojiRewardTemplate* reward) {
  return config && reward ? ResolveLegacyAndNewEmoji(config, reward->emoji(), reward->emoji_id) : nullptr;
}

LiveOpsConfigExtensions::Emojis LiveOpsConfigExtensions::ResolveLegacyAndNewEmojiLists(
    const Config* config, Emojis liveOpsEmojiList, const Ids& legacyEmojiIdList) {
  if (!config) return {};
  if (!liveOpsEmojiList.empty()) return liveOpsEmojiList;
  Emojis mapped;
  for (std::uint32_t id : legacyEmojiIdList)
    if (Emoji* emoji = MapLegacyEmojiIdToLiveOpsEmoji(config, id)) mapped.push_back(emoji);
  return mapped;
}

int LiveOpsConfigExtensions::GetNumberOfEmojiFromLegacyAndNewEmojiLists(
    const Config* config, Emojis liveOpsEmojiList, const Ids& legacyEmojiIdList) {
  return int(ResolveLegacyAndNewEmojiLists(config, std::move(liveOpsEmojiList), legacyEmojiIdList).size());
}

LiveOpsConfigExtensions::Emojis LiveOpsConfigExtensions::ResolveEmojiFromCosmeticGachaBoxRewardTemplate(
    const Config* config, const config::CosmeticGachaBoxRewardTemplate* reward) {
  return reward ? ResolveLegacyAndNewEmojiLists(config, reward->emotes(), reward->emotes_id) : Emojis();
}

int LiveOpsConfigExtensions::GetNumberOfEmojiFromCosmeticGachaBoxRewardTemplate(
    const Config* config, const config::CosmeticGachaBoxRewardTemplate* reward) {
  return int(ResolveEmojiFromCosmeticGachaBoxRewardTemplate(config, reward).size());
}

int LiveOpsConfigExtensions::GetNumberOfUnlockedEmojis(const Config* config, const MyProfileTO* profileTO) {
  if (!profileTO || !profileTO->emojis) return 0;
  const model::EmojisTO& owned = *profileTO->emojis;
  return GetNumberOfEmojiFromLegacyAndNewEmojiLists(config, owned.unlockedEmojis_new(), owned.unlockedEmojis_legacy_id);
}

}  // namespace lumaro::logic
