#include "logic/campaign/CampaignKinds.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/profile/BeatmapTOExtensions.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/profile/UserCampaignSongsProfile.h"
#include "logic/requirements/GameConfigMetaLogicExtensions.h"
#include "logic/utilities/Queries.h"
#include "model/config/songs.h"

namespace lumaro::logic {

using Song = model::BeatmapTO;
using enum config::BeatmapRewardSource;

static bool IsDeluxe(const BeatmapTemplate* beatmap) { return GetBeatmapType(beatmap) == BeatmapVariantType::Promode; }
static bool HasDifficulty(const Song& song, const std::vector<std::uint32_t>& difficulties) {
  if (difficulties.empty()) return true;
  const config::SongDifficulty* difficulty = GetDifficulty(song.template_());
  return difficulty && Contains(difficulties, difficulty->id);
}

// Stops counting one above the limit, because four must not meet the condition "exactly three".
static int CountUpTo(int limit, const List<Song>& songs, auto worthOf) {
  std::int64_t sum = 0;
  for (std::size_t i = 0; i < songs.size() && sum <= limit; ++i) sum += worthOf(songs[i]);
  return int(std::min<std::int64_t>(sum, std::numeric_limits<int>::max()));
}

static Answer CheckBeatmapsOwnedCount(const Question& ask, const config::RequireBeatmapsOwnedCount& item) {
  const config::Grade *least = item.minGrade(), *below = item.belowGrade();
  int owned = CountUpTo(item.count, ask.Ask<UserBeatmaps>().Songs(), [&](const Song& song) {
    return HasDifficulty(song, item.difficulties_id) &&
           ComparisonUtils::Matches(item.isDeluxe, IsDeluxe(song.template_())) &&
           (!least || BeatmapTOExtensions::HasAlreadyAchievedGrade(&song, *least)) &&
           (!below || !BeatmapTOExtensions::HasAlreadyAchievedGrade(&song, *below)) &&
           (item.rewardSource == NA || item.rewardSource == song.RewardedSource);
  });
  return ComparisonUtils::Compare(item.comparer, owned, item.count);
}

static int CountPlays(const Song& song, const config::RequireBeatmapsPlayedCount& item) {
  if (!HasDifficulty(song, item.requiredDifficulty_id) ||
      (item.ignoreTutorialSongs && song.RewardedSource == FTUETempSong))
    return 0;
  if (item.reachedEndOnly) return GameConfigMetaLogicExtensions::HasReachedEndBefore(song);
  if (item.countUniquePerSong) return song.PlayedCount > 0;
  const config::SongTemplate* music = song.template_() ? song.template_()->Song() : nullptr;
  bool isOfGenre = !item.genre() || (music && Contains(music->GenreTags_id, item.genre()->GenreTag_id));
  return isOfGenre ? song.PlayedCount : 0;
}

static Answer CheckOwnedDisabledSongs(const Question& ask, const config::RequireOwnedDisabledSongs& item) {
  int count = ask.Ask<UserBeatmaps>().GetDisabledBeatmapCount();
  const bool isTooFew = item.minDisabledSongsOwned > 0 && count < item.minDisabledSongsOwned;
  const bool isTooMany = item.maxDisabledSongsOwned > 0 && count > item.maxDisabledSongsOwned;
  if (isTooFew && isTooMany)
    Logger::Error(ErrorCodes::Requirement_WrongUse, "Mark failed is set multiple times by", item.Type().name,
                  "because its minimum is above its maximum");
  return {!isTooFew && !isTooMany, isTooFew ? "Not enough disabled songs owned" : "Too many disabled songs owned"};
}

static Answer CheckSelectedBeatmap(const Question& ask, const config::RequireSelectedBeatmap& item) {
  const BeatmapTemplate* selected = ask.Ask<FrontendStateData>().SelectedBeatmap();
  const Song* owned = ask.Ask<UserBeatmaps>().GetOwnedBeatmap(selected);
  return (!item.isBeatmap() || item.isBeatmap() == selected) &&
         ComparisonUtils::Compare(item.numPlaysComparer, owned ? owned->PlayedCount : 0, item.numPlays) &&
         (!item.isDifficulty() || item.isDifficulty() == GetDifficulty(selected)) &&
         ComparisonUtils::Matches(item.isDeluxe, owned && IsDeluxe(selected)) &&
         (item.rewardSource == NA || (owned && owned->RewardedSource == item.rewardSource));
}

static Answer CheckSongsLeftToUnlock(const Question& ask, const config::RequireSongsLeftToUnlock& item) {
  int left = ask.Ask<GachaBoxSystem>().GetNumCampaignSongsLeftMinusAllocated();
  return item.numSongsLeft < 1 ? left > 0
                               : ComparisonUtils::Compare(item.numSongsLeftComparer, left, item.numSongsLeft);
}

static Answer CheckBeatmapsPlayedCount(const Question& ask, const config::RequireBeatmapsPlayedCount& item) {
  int plays = CountUpTo(
      item.numPlays, ask.Ask<UserBeatmaps>().Songs(), [&](const Song& song) { return CountPlays(song, item); });
  return ComparisonUtils::Compare(item.numPlaysComparer, plays, item.numPlays);
}

static Answer CheckGradesCount(const Question& ask, const config::RequireGradesCount& item) {
  std::vector<config::Grade*> grades = item.Grades();
  int reached = CountUpTo(item.Count, ask.Ask<UserBeatmaps>().Songs(), [&](const Song& song) {
    return HasDifficulty(song, item.RequiredBeatmapDifficulties_id) && AnyOf(grades, [&](const config::Grade* grade) {
             return grade && BeatmapTOExtensions::HasAlreadyAchievedGrade(&song, *grade);
           });
  });
  return ComparisonUtils::Compare(item.ComparisonOperator, reached, item.Count);
}

static Answer CheckSelectedFtueSongIs(const Question& ask, const config::RequireSelectedFtueSongIs& item) {
  const auto& songs = ask.Ask<MyProfileTO>().beatmaps;
  return (songs ? songs->selectedFtueBeatmap() : nullptr) == item.Beatmap();
}

static Answer CheckWishlistCount(const Question& ask, const config::RequireWishlistCount& item) {
  return ComparisonUtils::Matches(item.selectedEnough, ask.Ask<LikedBeatmapsSystem>().HasEnoughLikedSongsToOpen());
}

static Answer CheckDeluxeAvailability(const Question& ask, const config::RequireDeluxeAvailability& item) {
  return item.unlockableCountComparer == config::ComparisonOperator::None ||
         ComparisonUtils::Compare(
             item.unlockableCountComparer, std::int64_t(ask.Ask<DeluxeBeatmaps>().UnlockableDeluxeBeatmaps().size()),
             item.unlockableCount);
}

static Answer CheckUserWeightingTags(const Question& ask, const config::RequireUserWeightingTags& item) {
  auto& taste = ask.Ask<UserCampaignSongsProfile>();
  return ComparisonUtils::Matches(item.hasAnyTagsStored, taste.HasAnyWeightingScores()) &&
         ComparisonUtils::Matches(item.onLatestTaggingVersion, taste.IsOnLatestTaggingVersion());
}

std::span<const Condition> SongConditions() {
  static constexpr Condition kConditions[] = {
      On<CheckBeatmapsOwnedCount>(), On<CheckBeatmapsPlayedCount>(), On<CheckGradesCount>(),
      On<CheckOwnedDisabledSongs>(), On<CheckSelectedBeatmap>(),     On<CheckSelectedFtueSongIs>(),
      On<CheckSongsLeftToUnlock>(),  On<CheckWishlistCount>(),       On<CheckDeluxeAvailability>(),
      On<CheckUserWeightingTags>(),
  };
  return kConditions;
}

}  // namespace lumaro::logic
