/*
 * Copies a case's songs out of CasesSystem, then filters and sorts them for display; a wishlist
 * case takes its available songs from the player's likes instead. Of the two getters only the one
 * for available songs can clear the cache, and ShowSongsOf calls it first, so both lists come from
 * the same state.
 */
#include "game/frontend/rewards/cases/CasesClientSystem.h"

#include "core/text/CharUtils.h"
#include "game/text/Lang.h"
#include "logic/campaign/boxes/GachaBoxTemplateLogicExtensions.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/songs/UserLikedBeatmaps.h"
#include "model/config/songs.h"

namespace lumaro {

using Song = logic::CasesSystem::BeatmapAndUnlockData;

static std::string TitleToSortBy(const Song& song) {
  // Folding the case puts "apple" before "Banana", which a plain comparison of characters would
  // turn round.
  return FoldCase(Lang::Tran(song.Beatmap->Song()->SongTitleLoc()));
}

void CasesClientSystem::RemoveOwned(Songs& songs) const {
  std::erase_if(songs, [this](const Song& song) { return userBeatmaps->IsOwned(song.Beatmap); });
}

CasesClientSystem::Songs CasesClientSystem::GetAvailableSongListForCaseUI(
    const config::CaseTemplate& which, bool removeOwnedSongs) {
  Songs songs;
  casesSystem->ClearCacheIfRequiredToView(&which);
  if (logic::BoxTests::TestIsWishlistBox(which.gachaBoxToGenerate())) {
    for (config::BeatmapTemplate* liked : userLikedBeatmaps->GetLikedBeatmaps()) songs.push_back({liked, {}});
    // Owned likes are dropped whatever the caller asked for.
    removeOwnedSongs = true;
  } else if (const auto* unlockData = casesSystem->GetOrCreateUnlockData(&which)) {
    // This is a copy, so sorting and erasing leave the cached list as it is.
    songs = unlockData->AvailableSongs;
    SortStable(songs, [](const Song& a, const Song& b) { return TitleToSortBy(a) <=> TitleToSortBy(b); });
  }
  if (removeOwnedSongs) RemoveOwned(songs);
  return songs;
}

CasesClientSystem::Songs CasesClientSystem::GetLockedSongListForCaseUI(
    const config::CaseTemplate& which, bool removeOwnedSongs) {
  const auto* unlockData = casesSystem->GetOrCreateUnlockData(&which);
  Songs songs = unlockData ? unlockData->LockedSongsForUI : Songs();
  if (removeOwnedSongs) RemoveOwned(songs);
  // Songs without unlock data count as 0 stars and so sort to the front.
  const auto stars = [](const Song& song) { return song.UnlockInfo ? song.UnlockInfo->StarsRequired : 0; };
  SortStable(songs, [&](const Song& a, const Song& b) { return stars(a) <=> stars(b); });
  return songs;
}

}  // namespace lumaro
