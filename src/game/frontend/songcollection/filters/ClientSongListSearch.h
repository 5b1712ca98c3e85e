#pragma once
#include "logic/Systems.h"
#include "model/config.fwd.h"

namespace lumaro {

// none: nothing is sought, all pass
using FoundBeatmaps = std::optional<std::unordered_set<const config::BeatmapTemplate*>>;

struct SongCollection_SearchEvent {
  FoundBeatmaps beatmapsToShow;
};

// Finds songs by a piece of their title or of their artist's name, in capitals or not.
class ClientSongListSearch final : public Object {
 public:
  FoundBeatmaps FindBeatmapsContainingText(std::string_view text);

 private:
  struct Names {
    const config::BeatmapTemplate* beatmap;
    std::string title, artist;  // without their case
  };
  void CacheSongs();

  Inject<logic::CampaignSongsSystem> campaignSongs;
  std::vector<Names> songs;
};

}  // namespace lumaro
