#pragma once
#include "logic/RuleRecords.h"
#include "model/config/cosmetics.h"
#include "model/liveopsemojiconfig.h"
#include "model/vantor.commands.h"

namespace lumaro::logic {

// Finds the live-ops emoji that stored data means. Older data names an emoji by its legacy id, which the live-ops emoji
// of the same id has taken over. Without a database every answer is empty.
struct LiveOpsConfigExtensions {
  using Config = liveopsemojiconfig::LiveOpsEmojiConfig;
  using Emoji = liveopsemojiconfig::LiveOpsEmojiTemplate;
  using Emojis = std::vector<Emoji*>;
  using Ids = std::vector<std::uint32_t>;

  // Exactly the row of that id, or none.
  static Emoji* MapLegacyEmojiIdToLiveOpsEmoji(const Config* config, std::uint32_t emojiTemplateId);
  static Emoji* MapLegacyEmojiToLiveOpsEmoji(const Config* config, const config::EmojiTemplate* emojiTemplate);
  static Emoji* ResolveLegacyAndNewEmoji(const Config* config, std::optional<std::uint32_t> legacyEmojiTemplateId);

  // The new emoji, else the row of the legacy id, else the first emoji of the database.
  static Emoji* ResolveLegacyAndNewEmoji(
      const Config* config, Emoji* liveOpsEmojiTemplate, std::optional<std::uint32_t> legacyEmojiTemplateId);
  static Emoji* ResolveEmojiFromShowdownPlayerStatus(
      const Config* config, const commands::ShowdownPlayerStatus* status);
  static Emoji* ResolveEmojiFromFriendBragTO(const Config* config, const model::FriendBragTO* friendBragTO);
  static Emoji* ResolveEmojiFromEmojiRewardTemplate(const Config* config, const config::EmojiRewardTemplate* reward);

  // The new list if it holds any emoji, else the rows of the legacy ids. The two are never added together.
  static Emojis ResolveLegacyAndNewEmojiLists(
      const Config* config, Emojis liveOpsEmojiList, const Ids& legacyEmojiIdList);
  static int GetNumberOfEmojiFromLegacyAndNewEmojiLists(
      const Config* config, Emojis liveOpsEmojiList, const Ids& legacyEmojiIdList);
  static Emojis ResolveEmojiFromCosmeticGachaBoxRewardTemplate(
      const Config* config, const config::CosmeticGachaBoxRewardTemplate* reward);
  static int GetNumberOfEmojiFromCosmeticGachaBoxRewardTemplate(
      const Config* config, const config::CosmeticGachaBoxRewardTemplate* reward);
  static int GetNumberOfUnlockedEmojis(const Config* config, const MyProfileTO* profileTO);
};

}  // namespace lumaro::logic
