#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "logic/random/VexorRandom.h"
#include "model/config/events.h"
#include "model/config/songs.h"
#include "model/liveopseventconfig.h"
#include "model/vantor.model.h"

namespace lumaro::logic {

class CampaignSongsSystem;
class UserBeatmaps;
class UserRandoms;

// Chooses among the player's songs for an event: so many of each difficulty, rather those that can still be played
// better, and not the same again and again. With too few songs these wishes are given up, one after the other.
class SongSelectionCurator final : public Object {
 public:
  using Criteria = liveopseventconfig::EventSongSelectionCriteria;
  using Beatmaps = std::vector<BeatmapTemplate*>;
  using Genres = std::vector<config::SongGenreTemplate*>;
  // by the criteria's own number
  Beatmaps Cmd_SelectBeatmaps(const Criteria* criteria, const Beatmaps& beatmapsToExclude,
                              std::optional<int> numToSelect = {});
  Beatmaps SelectBeatmapsForUi(const Criteria* criteria);                       // what it may choose from, for example
  static bool MatchesGenre(const BeatmapTemplate* song, const Genres& genres);  // any, when none is named
  static bool MatchesGenreTags(const BeatmapTemplate* song, const std::vector<std::uint32_t>& genreTags);

 private:
  using Group = config::LiveOpsEventSongSelectionGroup;
  struct Draw {
    Beatmaps& result;
    const Genres& genres;
    const Beatmaps& excluded;
    VexorRandom& random;
  };
  static std::vector<const Group*> GetWeightedGroups(const Criteria& criteria, VexorRandom& random);
  bool AddWeighedBeatmap(const Criteria& criteria, const Draw& draw);
  bool AddBeatmapForGrouping(const Group& group, const Draw& draw);
  Beatmaps GetRepeatBeatmapsToExclude() const;
  void AddRecentlySelectedBeatmap(const BeatmapTemplate& song);

  Inject<CampaignSongsSystem> campaignSongs;
  Inject<GameConfig> gameConfig;
  Inject<MyProfileTO> profileTO;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserRandoms> randoms;
};

}  // namespace lumaro::logic
