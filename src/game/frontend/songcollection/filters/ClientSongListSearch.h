#pragma once
#include "logic/Systems.h"
#include "model/config/beatmaps.fwd.h"

namespace lumaro {

class SongCollectionFilterModel;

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
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<SongCollectionFilterModel> model;
};

}  // namespace lumaro
