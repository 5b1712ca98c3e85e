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
  return FoldCase(Lang::Tran(song.Beatmap->Song()->SongTitleLoc()));
}

CasesClientSystem::Songs CasesClientSystem::GetAvailableSongListForCaseUI(const config::CaseTemplate& which) {
  Songs songs;
  casesSystem->ClearCacheIfRequiredToView(&which);
  if (logic::BoxTests::TestIsWishlistBox(which.gachaBoxToGenerate())) {
    for (config::BeatmapTemplate* liked : userLikedBeatmaps->GetLikedBeatmaps()) songs.push_back({liked, {}});
  } else if (const auto* unlockData = casesSystem->GetOrCreateUnlockData(&which)) {
    songs = unlockData->AvailableSongs;
    SortStable(songs, [](const Song& a, const Song& b) { return TitleToSortBy(a) <=> TitleToSortBy(b); });
  }
  std::erase_if(songs, [this](const Song& song) { return userBeatmaps->IsOwned(song.Beatmap); });
  return songs;
}

CasesClientSystem::Songs CasesClientSystem::GetLockedSongListForCaseUI(const config::CaseTemplate& which) {
  const auto* unlockData = casesSystem->GetOrCreateUnlockData(&which);
  Songs songs = unlockData ? unlockData->LockedSongsForUI : Songs();
  std::erase_if(songs, [this](const Song& song) { return userBeatmaps->IsOwned(song.Beatmap); });
  const auto stars = [](const Song& song) { return song.UnlockInfo ? song.UnlockInfo->StarsRequired : 0; };
  SortStable(songs, [&](const Song& a, const Song& b) { return stars(a) <=> stars(b); });
  return songs;
}

}  // namespace lumaro
