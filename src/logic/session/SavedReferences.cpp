#include "logic/session/SavedReferences.h"

#include "model/config/boxes.h"
#include "model/config/common.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/liveopsbundleconfig.h"
#include "model/vantor.model/boxes.h"

namespace lumaro::logic {

// The card that players also get for cards of a complete case.
static std::uint32_t OtherCard(const GameConfig& config, const ProtoItem&) {
  return config.CaseSettings ? config.CaseSettings->cardRewardPrimaryReplacement_id : 0;
}

// A box keeps its content. An unopened one also gives cards if it was for cards. Otherwise it is filled like the box
// that players get for a removed song.
static std::uint32_t OtherBox(const GameConfig& config, const ProtoItem& record) {
  const auto& box = static_cast<const model::GachaBoxTO&>(record);
  const auto* cards = config.GachaBoxSettings ? config.GachaBoxSettings->cardRewardGachaBoxVisualTemplate() : nullptr;
  if (box.cardSelection || (!box.beatmapSelection && cards && cards->DropCards)) return cards ? cards->id : 0;
  const auto* songs = config.Config ? config.Config->SongRemovalGachaBoxReward.get() : nullptr;
  return songs ? songs->GachaBox_id : 0;
}

// The rewards of a bundle that was paid for are stored with it, and any other bundle gives them. Games of older
// versions give nothing for a bundle without a row.
static std::uint32_t OtherBundle(const GameConfig& config, const ProtoItem&) {
  for (const auto& bundle : config.Root().GetDb<liveopsbundleconfig::LiveOpsBundleConfig>()->LiveOpsBundles)
    if (As<const liveopsbundleconfig::GenericLiveOpsBundleTemplate>(&bundle)) return bundle.id;
  return 0;
}

static constexpr SavedReference kReferences[] = {
    // ---- Songs
    {"BeatmapTO", "template", LostRow::Replaced},      // UserBeatmaps::ResolveBeatmapAndSongRemoval
    {"BeatmapTO", "HighestGrade", LostRow::Replaced},  // UserGrades::Cmd_RestoreLostGrades
    {"GradeCountTO", "grade", LostRow::Replaced},      // UserGrades::Cmd_RestoreLostGrades
    {"BeatmapsTO", "selectedFtueBeatmap", LostRow::Forgotten},
    {"BeatmapsTO", "recentlyChosenBeatmaps", LostRow::Remembered},
    {"FrontendStateTO", "selectedBeatmap", LostRow::Replaced},  // BeatmapAndSongRemovalResolver
    {"FrontendStateTO", "activeSongCollectionSortFilters", LostRow::Forgotten},
    {"LikedBeatmapsTO", "likedBeatmaps", LostRow::Forgotten},
    {"ActiveRhythmGameTO", "song", LostRow::Forgotten},
    {"ActiveRhythmGameTO", "associatedLiveOpsEvent", LostRow::Forgotten},
    {"FriendBragTO", "beatmap", LostRow::Dropped},
    {"FriendBragTO", "emote_legacy", LostRow::Remembered},  // another emoji is shown
    {"FriendBragTO", "emote_new", LostRow::Remembered},
    {"LocalisedCampaignDataTO", "localisedCampaign", LostRow::Replaced},  // LocalisedCampaignSystem

    // ---- Boxes and cards
    {"BeatmapSelectionTO", "beatmaps", LostRow::Replaced},  // whoever owns the box draws again
    {"BeatmapSelectionTO", "beatmapPool", LostRow::Forgotten},
    {"GachaBoxTO", "box", LostRow::Replaced, &OtherBox},
    {"GachaBoxesTO", "previouslyOpenedGachaBoxes", LostRow::Remembered},
    {"CampaignGachaBoxSlotTO", "template", LostRow::Replaced},  // CampaignGachaBoxesSystem::OnSessionStarted
    {"CardAndCountTO", "card", LostRow::Replaced, &OtherCard},
    {"CardSelectionTO", "cardPicker", LostRow::Forgotten},
    {"CardPickerAndInt", "picker", LostRow::Remembered},
    {"CaseAndCountTO", "caseTemplate", LostRow::Replaced},  // UserCases::OnSessionStarted

    // ---- The star road
    {"StarMilestonesTO", "claimedMilestones", LostRow::Remembered},
    {"StarMilestonesTO", "currentVenue", LostRow::Replaced},          // UserStarMilestones::Cmd_OnSessionStarted
    {"StarMilestoneGachaBoxTO", "starMilestone", LostRow::Replaced},  // StarMilestoneGachaBoxSystem

    // ---- Currencies
    {"CurrencyAmountTO", "currency", LostRow::Remembered},

    // ---- Cosmetics: the collections remove lost ones and let the player claim others
    {"EmojisTO", "unlockedEmojis_new", LostRow::Replaced},
    {"EmojisTO", "unlockedEmojis_legacy", LostRow::Remembered},  // they are given again when their emoji returns
    {"CallingCardTO", "template", LostRow::Replaced},
    {"PlayerProfileIconsTO", "owned", LostRow::Replaced},
    {"PlayerTrackSkinsTO", "owned", LostRow::Replaced},
    {"PlayerTrackSkinsTO", "globalSkin", LostRow::Replaced},
    {"SkinSetToGenreTO", "skin", LostRow::Replaced},
    {"SkinSetToGenreTO", "genre", LostRow::Remembered},
    {"PlayerVisualsTO", "profileIcon", LostRow::Replaced},
    {"PlayerVisualsTO", "premiumSeason", LostRow::Remembered},

    // ---- Events and seasons
    {"BaseLiveOpsEventTO", "game", LostRow::Replaced},  // UserLiveOpsEvents::Cmd_OnSessionStarted
    {"PlayerLiveOpsEventsTO", "recentBeatmapRolls", LostRow::Remembered},
    {"LiveOpsEndedEventTO", "game", LostRow::Remembered},
    {"LiveOpsOwedRewardTO", "game", LostRow::Remembered},                // the reward is stored with it
    {"LiveOpsSongShuffleEventTO", "pickedBeatmaps", LostRow::Replaced},  // the events choose other songs
    {"LiveOpsSongShuffleEventTO", "completedBeatmaps", LostRow::Replaced},
    {"LiveOpsSongShuffleEventTO", "incompleteBeatmaps", LostRow::Replaced},
    {"LiveOpsTotaliserEventTO", "playableBeatmaps", LostRow::Replaced},
    {"LiveOpsLeaderboardEventTO", "leaderboardBeatmap", LostRow::Replaced},
    {"BeatmapAndInt", "beatmap", LostRow::Dropped},
    {"ShowdownPlayerStatus", "emote", LostRow::Forgotten},
    {"PlayerSeasonsTO", "season", LostRow::Remembered},
    {"PlayerSeasonsTO", "unclaimablePremiumPassSeasons", LostRow::Remembered},

    // ---- The shop
    {"ShopItemTO", "Template", LostRow::Replaced},  // ShopSystem takes the item out of the shop
    {"ShopItemsTO", "previouslyFeaturedSongs", LostRow::Forgotten},
    {"ShopTO", "cachedNextSongUNUSED", LostRow::Forgotten},
    {"FeaturedSongProfileTO", "featuredSong", LostRow::Forgotten},
    {"ThemedBoxProfileTO", "Boxes", LostRow::Forgotten},
    {"LiveOpsBundlesProfileTO", "forcedVisibleItems", LostRow::Forgotten},
    {"LiveOpsBundlesProfileTO", "purchasedItems", LostRow::Remembered},
    {"LiveOpsBundleSlotTO", "bundle", LostRow::Remembered},
    {"ReactivationBundleHistoryTO", "reactivationBundle", LostRow::Remembered},

    // ---- Payments that the store has not confirmed: the rewards are stored with them
    {"ShopIAPStateItemTO", "IAPPurchasingShopItem", LostRow::Remembered},
    {"IAPPurchaseData", "iapSku", LostRow::Remembered},
    {"LiveOpsBundlePurchaseDataPayload", "liveOpsBundle", LostRow::Remembered},
    {"LeaderboardEventShopPurchaseDataPayload", "leaderboardEvent_Nullable", LostRow::Remembered},
    {"LeaderboardEventShopPurchaseDataPayload", "pricePoint", LostRow::Remembered},
    {"PremiumSeasonPassPurchaseDataPayload", "season", LostRow::Remembered},
    {"PremiumSeasonPassBoosterPurchaseDataPayload", "season", LostRow::Remembered},
    {"PremiumSeasonPassBoosterPurchaseDataPayload", "pricePoint", LostRow::Remembered},
    {"TotaliserEventBoosterPurchaseDataPayload", "event_Nullable", LostRow::Remembered},
    {"TotaliserEventBoosterPurchaseDataPayload", "pricePoint", LostRow::Remembered},
    // A reward without its row is replaced when it is given.
    {"BeatmapRewardTO", "Beatmap", LostRow::Remembered},
    {"CardRewardTO", "Card", LostRow::Replaced, &OtherCard},
    {"CallingCardRewardTO", "callingCardTemplate", LostRow::Remembered},
    {"EmojiRewardTO", "emojiTemplate", LostRow::Remembered},
    {"ProfileIconRewardTO", "profileIconTemplate", LostRow::Remembered},
    {"TrackSkinRewardTO", "trackSkinTemplate", LostRow::Remembered},
    {"GradeAchievedRewardTO", "Grade", LostRow::Remembered},
    {"LiveOpsBundleRewardTO", "liveOpsBundle", LostRow::Replaced, &OtherBundle},

    // ---- Gifts, promos and the tutorials
    {"DeeplinkRewardsTO", "liveOpsCollectedRewards", LostRow::Remembered},
    {"LiveOpsDeeplinkRewardPendingEntryTO", "rewardTemplate", LostRow::Remembered},  // the gift waits for its row
    {"PlayerFreeSongChoicePromosData", "claimedPromos", LostRow::Remembered},
    {"PromoInterstitialStateTO", "PromoInterstitial", LostRow::Dropped},
    {"FtueFlagsTO", "Flags", LostRow::Remembered},
    {"FtueCounterTO", "Counter", LostRow::Remembered},

    // ---- Video ads
    {"AdTotaliserTO", "currentTotaliser", LostRow::Remembered},  // the one in its place follows
    {"VideoAdsTO", "ActiveVideoAdsProfile", LostRow::Replaced},  // VideoAdsProfileSystem
    {"VideoAdInProgressTO", "FastBoxUnlockSlotTemplate", LostRow::Forgotten},
    {"VideoAdInProgressTO", "FreeGemsShopItemTemplate", LostRow::Forgotten},
    {"VideoAdInProgressTO", "SongLeaderboardEvent", LostRow::Forgotten},
    {"VideoAdInProgressTO", "CampaignBoxSpeedupSlot", LostRow::Forgotten},
    {"VideoAdInProgressTO", "SongChoiceEvent", LostRow::Forgotten},
    {"VideoAdInProgressTO", "LiveOpEvent", LostRow::Forgotten},
    {"VideoAdInProgressTO", "Beatmap", LostRow::Forgotten},

    // ---- Notices that the player has not seen
    {"CurrencyTransactionStepTO", "currency", LostRow::Dropped},
    {"CosmeticRewardTransactionStepTO", "callingCard", LostRow::Dropped},
    {"CosmeticRewardTransactionStepTO", "emoji", LostRow::Dropped},
    {"CosmeticRewardTransactionStepTO", "trackSkin", LostRow::Dropped},
    {"CosmeticRewardTransactionStepTO", "profileIcon", LostRow::Dropped},
    {"EmojiUnlockedTransactionStepTO", "emoji", LostRow::Dropped},
    {"CallingCardUnlockedTransactionStepTO", "callingCard", LostRow::Dropped},
    {"TrackSkinUnlockedTransactionStepTO", "trackSkin", LostRow::Dropped},
    {"ProfileIconUnlockedTransactionStepTO", "profileIcon", LostRow::Dropped},
    {"GradeAchievedTransactionStepTO", "song", LostRow::Dropped},
    {"GradeAchievedTransactionStepTO", "grade", LostRow::Dropped},
    {"GradeAchievedTransactionStepTO", "oldGrade", LostRow::Dropped},
    {"SongAddedTransactionStepTO", "song", LostRow::Replaced},  // BeatmapAndSongRemovalResolver
    {"SongAddedTransactionStepTO", "openingVisual", LostRow::Forgotten},
    {"SongRemovedTransactionStepTO", "song", LostRow::Remembered},  // it tells the player of the removal
    {"SongsDisabledTransactionStepTO", "songs", LostRow::Remembered},
    {"SongsReenabledTransactionStepTO", "songs", LostRow::Remembered},
    {"FeaturedSongTransactionStepTO", "reward", LostRow::Forgotten},
    {"CampaignGachaBoxSlotTransactionStepTO", "slot", LostRow::Dropped},
    {"VenueUnlockedTransactionStepTO", "venue", LostRow::Dropped},
    {"TotalMedalScoreMilestoneTransactionStepTO", "milestone", LostRow::Dropped},
    {"SeasonPremiumPassUnlockTransansactionStepTO", "season", LostRow::Remembered},
    {"DeepLinkRewardCollectionTransactionStepTO", "liveOpsDeepLinkTemplate", LostRow::Remembered},
    {"SeasonTransactionTrackingTO", "activeSeason", LostRow::Remembered},
    {"ShopTransactionTrackingTO", "shopItem", LostRow::Remembered},
};

std::span<const SavedReference> SavedReferences() { return kReferences; }

const SavedReference* FindSavedReference(const TypeInfo& record, const FieldInfo& field) {
  const std::string_view name = record.ShortName();
  for (const SavedReference& saved : kReferences)
    if (saved.record == name && field.name == Concat(saved.field, "_id")) return &saved;
  return nullptr;
}

bool IsSavedRecord(const TypeInfo& record) { return record.name.starts_with("com.kestrun.vantor."); }

}  // namespace lumaro::logic
