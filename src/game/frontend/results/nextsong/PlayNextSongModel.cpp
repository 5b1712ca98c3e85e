#include "game/frontend/results/nextsong/PlayNextSongModel.h"

#include <random>

#include "core/collections/ListQueries.h"
#include "core/random/QVRandom.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/features/FeatureFlags.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/VexorTime.h"
#include "logic/random/VexorRandom.h"
#include "model/config/beatmaps.h"
#include "model/config/campaign.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"
#include "model/config/songs.h"

namespace lumaro {

PlayNextSongModel::Choices PlayNextSongModel::GetNextSongChoicesFullList() {
  struct Candidate {
    vantor::model::BeatmapTO* song;
    bool isWanted;
    int lastPlay;  // -1: not recently; otherwise the higher, the later
    double score;
    std::uint64_t lot;  // a random number that orders songs with equal scores
  };
  std::mt19937_64 random(QVRandom::Shared().Range(0, INT32_MAX));
  std::vector<Candidate> candidates;
  for (vantor::model::BeatmapTO& song : userBeatmaps->Songs()) {
    if (!song.template_() || song.RewardedSource == config::BeatmapRewardSource::FTUETempSong) continue;
    const std::uint32_t id = song.template_()->id;
    candidates.push_back({&song, songsToPrioritise.contains(id), IndexOf(recentlyPlayedBeatmapIds, id),
                          song.HighestScore ? song.HighestScore->normalizedScore : 0, random()});
  }
  std::ranges::sort(
      candidates, {}, [](const Candidate& one) { return std::tuple(!one.isWanted, one.lastPlay, one.score, one.lot); });
  Choices all;
  for (const Candidate& candidate : candidates) all.push_back(candidate.song);
  return all;
}

PlayNextSongModel::Choices PlayNextSongModel::GetNextSongChoices(int maxNumSongs) {
  FindSongsToPrioritise();
  const Choices all = GetNextSongChoicesFullList();
  auto metaOf = [](const vantor::model::BeatmapTO* song) {
    return song->template_()->Song() ? song->template_()->Song()->SongMeta() : nullptr;
  };
  Choices chosen;
  for (bool repeatsSongs : {false, true})
    for (vantor::model::BeatmapTO* song : all) {
      if (static_cast<int>(chosen.size()) >= maxNumSongs) return chosen;
      const auto* meta = metaOf(song);
      const bool hasSong =
          meta && std::ranges::any_of(chosen, [&](const auto* other) { return metaOf(other) == meta; });
      if (!Exists(chosen, song) && (repeatsSongs || !hasSong)) chosen.push_back(song);
    }
  return chosen;
}

void PlayNextSongModel::FindSongsToPrioritise() {
  songsToPrioritise.clear();
  if (!liveOpsEvents) return;
  logic::VexorRandom ofToday = logic::VexorRandom::CreateFromDate(time->Now().StartOfDay());
  for (const config::BeatmapTemplate* beatmap : liveOpsEvents->FindBeatmapsToOfferInShuffle(ofToday))
    songsToPrioritise.insert(beatmap->id);
}

// A tutorial song also counts as a play of its full version.
void PlayNextSongModel::BeatmapPlayed(const Ptr<config::BeatmapTemplate>& beatmap) {
  if (!beatmap) return;
  TrackBeatmapPlayed(*beatmap);
  if (beatmap->availability != config::BeatmapAvailability::Tutorial ||
      !featureFlags->GiveFullVersionForFTUEBeatmapEnabled() || !gameConfig->CampaignSongsConfig)
    return;
  for (const config::FTUEBeatmapMappingTemplate& mapping : gameConfig->CampaignSongsConfig->ftueBeatmapMappings)
    if (mapping.ftueBeatmap() == beatmap.get() && mapping.postFTUERewardedBeatmap())
      return TrackBeatmapPlayed(*mapping.postFTUERewardedBeatmap());
}

void PlayNextSongModel::TrackBeatmapPlayed(const config::BeatmapTemplate& beatmap) {
  std::erase(recentlyPlayedBeatmapIds, beatmap.id);
  recentlyPlayedBeatmapIds.push_back(beatmap.id);
  while (NUM_PLAYS_TO_NOT_REPEAT_SONG >= 0 && std::ssize(recentlyPlayedBeatmapIds) > NUM_PLAYS_TO_NOT_REPEAT_SONG)
    recentlyPlayedBeatmapIds.erase(recentlyPlayedBeatmapIds.begin());
}

}  // namespace lumaro
