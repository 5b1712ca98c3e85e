/*
 * Turns a case into rows: the songs to win now, then the locked ones with a divider above each
 * group of equal stars. The first song starts at once. Later taps come back through
 * SongPreviewClicked, which switches the music and refreshes the rows so that their marks follow.
 */
#include "game/frontend/rewards/cases/CaseSongInfoList.h"

#include "game/frontend/rewards/cases/CasesClientSystem.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "model/config/beatmaps.h"

namespace lumaro {

void CaseSongInfoList::ShowSongsOf(const config::CaseTemplate& which) {
  std::vector<CaseSongInfoListRowData> entries;
  for (const auto& song : casesClientSystem->GetAvailableSongListForCaseUI(which, removeOwnedSongs))
    entries.push_back({.Provider = this, .Song = song.Beatmap});
  std::optional<int> starsAbove;
  for (const auto& song : casesClientSystem->GetLockedSongListForCaseUI(which, removeOwnedSongs)) {
    // The exchange stores this song's stars and returns those of the song before. Songs at 12, 12
    // and 20 stars get dividers above the first and the third.
    const bool beginsVenue =
        song.UnlockInfo && std::exchange(starsAbove, song.UnlockInfo->StarsRequired) != song.UnlockInfo->StarsRequired;
    if (beginsVenue) entries.push_back({.Provider = this, .UnlocksAtDivider = song.UnlockInfo});
    entries.push_back({.Provider = this, .Song = song.Beatmap, .IsLocked = true});
  }
  const auto first =
      std::ranges::find_if(entries, [](const CaseSongInfoListRowData& entry) { return bool(entry.Song); });
  // Chosen before the rows are handed over, so that they already find it as the current song.
  if (first != entries.end()) SongPreviewClicked(first->Song.get());
  noWishes->SetActive(entries.empty());
  Setup(std::move(entries));
}

void CaseSongInfoList::SongPreviewClicked(config::BeatmapTemplate* beatmap) {
  currentlyPlayingBeatmap = beatmap;
  songListChanged->Dispatch({beatmap});
  appMusicSelector->SelectMusic(beatmap->Song());
  RefreshActiveElements();
}

}  // namespace lumaro
