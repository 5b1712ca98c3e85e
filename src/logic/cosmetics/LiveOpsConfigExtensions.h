#pragma once
#include "logic/RuleRecords.h"
#include "model/config/cosmetics.h"
#include "model/config/rewards.fwd.h"
#include "model/liveopsemojiconfig.h"
#include "model/vantor.commands/events.h"
#include "model/vantor.model.fwd.h"
#include "model/vantor.model/social.fwd.h"

namespace lumaro::logic {

// Finds the live-ops emoji for stored data. Older data contains the legacy id of an emoji, which the live-ops emoji
// with the same id has replaced. Without a database, nothing is found.
struct LiveOpsConfigExtensions {
  using Config = liveopsemojiconfig::LiveOpsEmojiConfig;
  using Emoji = liveopsemojiconfig::LiveOpsEmojiTemplate;
  using Emojis = std::vector<Emoji*>;
  using Ids = std::vector<std::uint32_t>;

  // Returns the row with exactly that id, or null.
  static Emoji* MapLegacyEmojiIdToLiveOpsEmoji(const Config* config, std::uint32_t emojiTemplateId);
  static Emoji* MapLegacyEmojiToLiveOpsEmoji(const Config* config, const config::EmojiTemplate* emojiTemplate);
  static Emoji* ResolveLegacyAndNewEmoji(const Config* config, std::optional<std::uint32_t> legacyEmojiTemplateId);

  // Returns the new emoji, or else the row with the legacy id, or else the first emoji of the database.
  static Emoji* ResolveLegacyAndNewEmoji(
      const Config* config, Emoji* liveOpsEmojiTemplate, std::optional<std::uint32_t> legacyEmojiTemplateId);
  static Emoji* ResolveEmojiFromShowdownPlayerStatus(
      const Config* config, const commands::ShowdownPlayerStatus* status);
  static Emoji* ResolveEmojiFromFriendBragTO(const Config* config, const model::FriendBragTO* friendBragTO);
  static Emoji* ResolveEmojiFromEmojiRewardTemplate(const Config* config, const config::EmojiRewardTemplate* reward);

  // Returns the new list if it contains any emoji, or else the rows with the legacy ids. The two lists are never
  // joined.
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
