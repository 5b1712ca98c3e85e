#include "logic/campaign/boxes/BeatmapPickerSystem.h"

#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/songs/BeatmapFilterSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/SongSelectionWeightingUtils.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/songs/UserLikedBeatmaps.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/profile/UserRandoms.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"

namespace lumaro::logic {

using Beatmaps = BeatmapPickerSystem::Beatmaps;
using Selection = BeatmapPickerSystem::Selection;

// Sorts by rating, the lowest first. Beatmaps with a negative rating are left out.
static std::map<int, Beatmaps> ConvertToRatingsDictionary(
    const Beatmaps& beatmaps, IBeatmapRatingEvaluator* evaluator) {
  std::map<int, Beatmaps> byRating;
  for (BeatmapTemplate* beatmap : beatmaps)
    if (int rating = evaluator ? evaluator->GetBeatmapRating(beatmap) : 0; rating >= 0)
      byRating[rating].push_back(beatmap);
  return byRating;
}

Ptr<Selection> BeatmapPickerSystem::Evaluate(const Picker* picker, IBeatmapRatingEvaluator* evaluator) {
  return Evaluate(picker, VexorRandom(randoms->GetNextRandomGachaSeed()), evaluator);
}

Ptr<Selection> BeatmapPickerSystem::Evaluate(
    const Picker* picker, VexorRandom random, IBeatmapRatingEvaluator* evaluator) {
  auto profileInfo = gachaBoxes->GenerateCampaignGachaBoxSetupProfileInfo(random);
  return Evaluate(picker, evaluator, profileInfo);
}

Ptr<Selection> BeatmapPickerSystem::Evaluate(
    const Picker* picker, IBeatmapRatingEvaluator* evaluator, CampaignGachaBoxSetupProfileInfo& profileInfo) {
  auto selection = New<Selection>(gameConfig->Root());
  selection->seed = profileInfo.gachaRandom.Seed1();
  if (!picker) return selection;
  bool isFromCampaign =
      picker->pool == config::BeatmapPoolType::None || picker->pool == config::BeatmapPoolType::UserCampaign;
  Beatmaps candidates = isFromCampaign ? profileInfo.campaignBeatmaps : filters->GetPool(picker->pool);

  BeatmapUsageData pool;
  for (const Group& group : picker->SelectionGroups) {
    for (BeatmapTemplate* beatmap :
         EvaluateGroup(group, candidates, profileInfo.currentlyAllocatedBeatmaps, profileInfo.gachaRandom, evaluator))
      pool.AddBeatmap(beatmap);
    if ((selection->beatmapsAreOptions = group.DeluxeSongs)) break;
  }
  Beatmaps toWin = pool.Beatmaps();
  std::erase_if(toWin, [&](BeatmapTemplate* beatmap) { return IsOwnedOrDisabledOrPendingIAP(beatmap); });
  selection->set_beatmapPool(toWin);
  selection->set_beatmaps(SelectBeatmaps(picker->PullCount, pool.Beatmaps(), profileInfo.gachaRandom, evaluator));
  return selection;
}

// ---- One group of a picker

Beatmaps BeatmapPickerSystem::CalculateFullBeatmapPool(
    const Group& group, const Beatmaps& beatmaps, const Beatmaps& allocatedBeatmaps) {
  if (!group.RecordBoxesInfo_id.empty())
    throw InvalidOperationError("Not supported. we have content tests to catch this.");
  Beatmaps pool;
  auto add = [&](const Beatmaps& candidates, auto isWanted) {
    for (BeatmapTemplate* beatmap : candidates) {
      const config::SongDifficulty* difficulty = GetDifficulty(beatmap);
      bool fits =
          group.DifficultyModes_id.empty() || (difficulty && Contains(group.DifficultyModes_id, difficulty->id));
      if (beatmap && fits && isWanted(beatmap)) pool.push_back(beatmap);
    }
  };
  auto isReached = [&](const BeatmapTemplate* beatmap) { return campaignSongs->IsSongAvailableInUserRank(beatmap); };
  if (group.LikedSongs)
    add(likedBeatmaps->GetLikedBeatmaps(), [&](BeatmapTemplate* beatmap) { return Contains(beatmaps, beatmap); });
  if (group.AvailableSongs) add(beatmaps, isReached);
  if (group.LockedSongs) add(beatmaps, std::not_fn(isReached));
  if (group.CurrentVenueSongs && !group.AvailableSongs)
    add(campaignSongs->GetCurrentRankOnlyCampaignBeatmaps(), [](auto*) { return true; });
  if (group.DeluxeSongs)
    pool.insert(pool.end(), deluxeBeatmaps->UnlockableDeluxeBeatmaps().begin(),
                deluxeBeatmaps->UnlockableDeluxeBeatmaps().end());
  SortStable(pool, [](const BeatmapTemplate* a, const BeatmapTemplate* b) { return a->id <=> b->id; });
  pool.erase(std::unique(pool.begin(), pool.end()), pool.end());

  if (!group.GenreTags_id.empty())
    std::erase_if(pool, [&](const BeatmapTemplate* beatmap) {
      return !beatmap->Song() || !Intersects(beatmap->Song()->GenreTags_id, group.GenreTags_id);
    });
  pool = filters->Where(std::move(pool), group.Filters);
  for (BeatmapTemplate* curated : FirstCuratedSongs(group, allocatedBeatmaps)) pool.push_back(curated);
  return pool;
}

Beatmaps BeatmapPickerSystem::FirstCuratedSongs(const Group& group, const Beatmaps& allocatedBeatmaps) {
  Beatmaps curated = group.CuratedSongs();
  if (group.BeatmapCount >= 0 && curated.size() > std::size_t(group.BeatmapCount))
    curated.resize(std::size_t(group.BeatmapCount));
  std::erase_if(curated, [&](BeatmapTemplate* beatmap) { return Contains(allocatedBeatmaps, beatmap); });
  return curated;
}

// Adds the named songs first, and then others up to the group's count.
Beatmaps BeatmapPickerSystem::EvaluateGroup(
    const Group& group, const Beatmaps& beatmaps, const Beatmaps& allocatedBeatmaps, VexorRandom& random,
    IBeatmapRatingEvaluator* evaluator) {
  Beatmaps others = CalculateFullBeatmapPool(group, beatmaps, allocatedBeatmaps);
  Beatmaps result = FirstCuratedSongs(group, allocatedBeatmaps);
  std::erase_if(others, [&](BeatmapTemplate* beatmap) { return Contains(result, beatmap); });
  std::size_t most = group.BeatmapCount < 0 ? std::numeric_limits<std::size_t>::max() : std::size_t(group.BeatmapCount);
  for (auto& [rating, equals] : ConvertToRatingsDictionary(others, evaluator)) {
    while (!equals.empty() && result.size() < most) {
      int index = random.Range(0, int(equals.size()));
      result.push_back(equals[std::size_t(index)]);
      equals.erase(equals.begin() + index);
    }
  }
  return result;
}

// ---- Choosing songs

bool BeatmapPickerSystem::IsOwnedOrDisabledOrPendingIAP(BeatmapTemplate* beatmap) {
  if (!campaignSongs->IsUserPlayable(beatmap) || userBeatmaps->IsOwned(beatmap)) return true;
  return GetBeatmapType(beatmap) != BeatmapVariantType::Promode && purchases->IsTrackingBeatmap(beatmap);
}

Beatmaps BeatmapPickerSystem::SelectBeatmaps(
    int pullCount, const Beatmaps& beatmapPool, VexorRandom& random, IBeatmapRatingEvaluator* evaluator) {
  Beatmaps candidates = beatmapPool, result;
  std::erase_if(candidates, [&](BeatmapTemplate* beatmap) { return IsOwnedOrDisabledOrPendingIAP(beatmap); });
  int left = pullCount == -1 ? int(beatmapPool.size()) : pullCount;
  for (auto& [rating, equals] : ConvertToRatingsDictionary(candidates, evaluator)) {
    for (int draws = std::min(left, int(equals.size())); draws > 0; --draws, --left) {
      BeatmapTemplate* chosen =
          SongSelectionWeightingUtils::ChooseWeightedTemplate(equals, SongSelectionWeightingUtils::gacha, random);
      if (!chosen) continue;  // no song has a weight; this still counts as a draw
      result.push_back(chosen);
      std::erase(equals, chosen);
    }
  }
  return result;
}

void BeatmapPickerSystem::ReEvaluateWithFixedPullCount(Selection& selection, int pullCount, ReEvaluateOptions options) {
  // The lists leave out songs that are no longer in the content.
  Beatmaps pool = selection.beatmapPool(), chosen = selection.beatmaps();
  for (Beatmaps* songs : {&pool, &chosen})
    std::erase_if(*songs, [&](BeatmapTemplate* beatmap) { return IsOwnedOrDisabledOrPendingIAP(beatmap); });
  if (pool.size() < selection.beatmapPool_id.size()) selection.set_beatmapPool(pool);
  const bool isEmptyAndWanted = options.reEvaluateIfEmptyBeatmapList && selection.beatmaps_id.empty();
  if (!options.forceReEvaluate && !isEmptyAndWanted && chosen.size() == selection.beatmaps_id.size()) return;
  VexorRandom random(selection.seed);
  selection.set_beatmaps(SelectBeatmaps(pullCount, pool, random, options.evaluator));
}

}  // namespace lumaro::logic
