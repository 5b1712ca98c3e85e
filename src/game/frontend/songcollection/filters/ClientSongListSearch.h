#pragma once
#include "logic/Systems.h"
#include "model/config/beatmaps.fwd.h"

namespace lumaro {

// Nullopt if there is no search. Then all songs are shown.
using FoundBeatmaps = std::optional<std::unordered_set<const config::BeatmapTemplate*>>;

struct SongCollection_SearchEvent {
  FoundBeatmaps beatmapsToShow;
};

// Finds songs by a part of their title or artist. Ignores upper and lower case.
class ClientSongListSearch final : public Object {
 public:
  FoundBeatmaps FindBeatmapsContainingText(std::string_view text);

 private:
  struct Names {
    const config::BeatmapTemplate* beatmap;
    std::string title, artist;  // in lower case
  };
  void CacheSongs();

  Inject<logic::CampaignSongsSystem> campaignSongs;
  std::vector<Names> songs;
};

}  // namespace lumaro
