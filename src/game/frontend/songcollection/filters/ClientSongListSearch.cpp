#include "game/frontend/songcollection/filters/ClientSongListSearch.h"

#include "core/text/CharUtils.h"
#include "game/text/Lang.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"

namespace lumaro {

void ClientSongListSearch::CacheSongs() {
  for (const config::BeatmapTemplate* beatmap : campaignSongs->AllUserPlayableBeatmaps().Beatmaps())
    songs.push_back({beatmap, FoldCase(Lang::Tran(beatmap->Song()->SongTitleLoc())),
                     FoldCase(Lang::Tran(beatmap->Song()->SongArtistLoc()))});
}

FoundBeatmaps ClientSongListSearch::FindBeatmapsContainingText(std::string_view text) {
  const std::string sought = FoldCase(TrimWhitespace(text));  // a phone's keyboard adds a space after each word
  if (sought.empty()) return std::nullopt;
  if (songs.empty()) CacheSongs();
  FoundBeatmaps found(std::in_place);
  for (const Names& song : songs)
    if (song.title.find(sought) != std::string::npos || song.artist.find(sought) != std::string::npos)
      found->insert(song.beatmap);
  return found;
}

}  // namespace lumaro
