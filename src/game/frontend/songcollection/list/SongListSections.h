#pragma once
#include "game/frontend/songcollection/filters/ClientSongListSearch.h"
#include "game/frontend/songcollection/list/SongListEntry.h"
#include "logic/Systems.h"

namespace lumaro {

class DeluxeBeatmapsClient;
class SongCollectionFilterModel;

// Creates the sections of the song list, in this order: the player's songs, songs in boxes, disabled songs, songs of
// later venues, deluxe beatmaps that the player can still earn, and announced songs.
class SongListSections final : public Object {
 public:
  std::vector<SongListEntry> Build(const FoundBeatmaps& searchVariants);

 private:
  using Beatmaps = std::vector<config::BeatmapTemplate*>;
  struct Section {
    SongListEntry header;
    Beatmaps songs{};
    SongListItemType songType = SongListItemType::SongListItem;
  };

  bool MatchesActiveFilters(const config::BeatmapTemplate* beatmap) const;
  bool IsListed(const config::BeatmapTemplate* beatmap) const;
  Beatmaps Sorted(Beatmaps songs) const;
  Section Owned() const;
  Section InBoxes() const;
  Section Disabled() const;
  Section ComingSoon() const;
  void AddVenues(std::vector<Section>& sections) const;
  void AddFutureDeluxe(std::vector<Section>& sections) const;
  SongListEntry WhyNothingIsListed() const;

  Inject<DeluxeBeatmapsClient> deluxeTexts;
  Inject<SongCollectionFilterModel> filters;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::DeluxeBeatmaps> deluxeBeatmaps;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<Signal<SongCollectionSongListChangedSignal>> songListChanged;
  FoundBeatmaps found;
};

}  // namespace lumaro
