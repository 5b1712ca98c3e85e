/*
 * Matches the folded search text against the stored names of each beatmap that the player can
 * play.
 */
#include "game/frontend/songcollection/filters/ClientSongListSearch.h"

#include "core/text/CharUtils.h"
#include "game/frontend/songcollection/filters/SongCollectionFilterModel.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"

namespace lumaro {

FoundBeatmaps ClientSongListSearch::FindBeatmapsContainingText(std::string_view text) {
  const std::string sought = FoldCase(TrimWhitespace(text));  // a phone's keyboard adds a space after each word
  if (sought.empty()) return std::nullopt;
  // An empty set, which is not the same as nullopt: a search without a match hides all songs,
  // while no search shows them all.
  FoundBeatmaps found(std::in_place);
  for (const config::BeatmapTemplate* beatmap : campaignSongs->AllUserPlayableBeatmaps().Beatmaps()) {
    const auto& [title, artist] = model->NamesOf(*beatmap->Song());
    if (title.find(sought) != std::string::npos || artist.find(sought) != std::string::npos) found->insert(beatmap);
  }
  return found;
}

}  // namespace lumaro
