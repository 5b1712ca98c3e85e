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

// Selects songs of the player for an event: a certain number of each difficulty, preferably songs whose score can still
// improve, and not the same songs again and again. If there are not enough songs, these conditions are dropped one
// after the other.
class SongSelectionCurator final : public Object {
 public:
  using Criteria = liveopseventconfig::EventSongSelectionCriteria;
  using Beatmaps = std::vector<BeatmapTemplate*>;
  using Genres = std::vector<config::SongGenreTemplate*>;
  // The criteria contain the number of songs.
  Beatmaps Cmd_SelectBeatmaps(const Criteria* criteria, const Beatmaps& beatmapsToExclude,
                              std::optional<int> numToSelect = {});
  // Whether it can select a song that is not in this list.
  bool CanSelectOtherThan(const Criteria& criteria, const Beatmaps& known) const;
  // An example of the songs that it may select.
  Beatmaps SelectBeatmapsForUi(const Criteria* criteria);
  static bool MatchesGenre(const BeatmapTemplate* song, const Genres& genres);  // true if no genre is given
  static bool MatchesGenreTags(const BeatmapTemplate* song, const std::vector<std::uint32_t>& genreTags);

 private:
  using Group = config::LiveOpsEventSongSelectionGroup;
  struct Draw {
    Beatmaps& result;
    const Genres& genres;
    const Beatmaps& excluded;
    VexorRandom& random;
  };
  static bool IsInGroup(const BeatmapTemplate* song, const Group& group);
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
