/*
 * Looks up game songs by ISRC, one storefront at a time, and collects the answers per song. The
 * search over many songs runs each pair of song and storefront through the search for a single
 * ISRC. Failures come back as text in the result, and finding no song is not a failure.
 */
#include "game/services/musiclibrary/MusicKitSongSearcher.h"

#include "game/services/musiclibrary/IMusicKitAPI.h"
#include "model/config/songs.h"
#include "model/songconfig.h"

namespace lumaro::musickit {

static std::string OrElse(const std::string& error, const char* unknownError) {
  return error.empty() ? unknownError : error;
}

// The strings are taken by value, so the coroutine still owns them after it has been suspended.
Task<SongSearcher_SearchResults> MusicKitSongSearcher::SearchByISRCCoroutine(
    std::string isrc, std::string storefrontId) {
  SongSearcher_SearchResults results;
  if (isrc.empty()) {
    results.Error = "Blank ISRC";
    co_return results;
  }
  auto songs = co_await api->GetSongByISRC(storefrontId, isrc);
  // A success may bring an empty list, so callers use HasSongs() to learn whether the song was
  // found.
  if (songs.Success()) results.Songs = std::move(songs.Response->data);
  else results.Error = OrElse(songs.Error, "Unknown Error getting song by ISRC");
  co_return results;
}

Task<SongSearcher_SearchResults> MusicKitSongSearcher::SearchByISRCCoroutine(std::string isrc) {
  const auto storefronts = co_await api->GetStorefront();
  if (storefronts.HasSingleResult()) co_return co_await SearchByISRCCoroutine(isrc, storefronts.SingleResult()->id);
  SongSearcher_SearchResults failure;
  // The failure is tested first, because a failed request has no results either and would
  // otherwise be reported as a missing storefront.
  if (!storefronts.Success()) failure.Error = OrElse(storefronts.Error, "Unknown Error getting storefront");
  else if (storefronts.HasResults()) failure.Error = "Multiple storefronts in the results";
  else failure.Error = "No storefront in the results";
  co_return failure;
}

Task<MusicKitSongSearcher::Result> MusicKitSongSearcher::SearchGameSongsInAllStorefronts(
    Songs songs, std::vector<Storefront> storefronts, ProgressCallback onProgress) {
  Result result;
  if (storefronts.empty()) {
    if (onProgress) onProgress({0});
    auto all = co_await api->GetStorefronts();
    // Ends with an empty result, and the progress stays at 0.
    if (!all.HasResults()) co_return result;
    storefronts = std::move(all.Response->data);
  }
  // Songs without an ISRC are included here but skipped below. With 3 songs, one of them without
  // an ISRC, and 4 storefronts, the loop ends at 8/12, and the last call after it lifts the
  // progress to 1.
  const auto total = static_cast<float>(songs.size() * storefronts.size());
  int count = 0;
  for (const Ptr<config::SongTemplate>& song : songs) {
    if (song->ISRC.empty()) continue;
    // Creates the entry before the searches, so a song that is found nowhere is still listed, with
    // an empty map.
    auto& found = result.SongInAllStorefrontBySongId[song->id];
    found.SongTemplate = song;
    found.SongInAllStorefronts.ISRC = song->ISRC;
    for (const Storefront& storefront : storefronts) {
      auto search = co_await SearchByISRCCoroutine(song->ISRC, storefront.id);
      // Once false, this stays false for the song, whatever later storefronts answer.
      found.AllAnswered &= search.Success();
      // Without a token, all other searches would fail too, each after a wait.
      if (!search.Success() && !api->IsSignedIn()) co_return result;
      if (search.HasSongs())
        found.SongInAllStorefronts.SongByStorefronts[storefront.id] = {
            song->ISRC, storefront.id, std::move(search.Songs)};
      ++count;
      if (onProgress) onProgress({static_cast<float>(count) / total});
    }
  }
  if (onProgress) onProgress({1});
  co_return result;
}

Task<MusicKitSongSearcher::Result> MusicKitSongSearcher::SearchAllGameSongsInAllStorefronts(
    std::vector<Storefront> storefronts, ProgressCallback onProgress) {
  Songs all;
  // Refers to the songs in the config and does not copy them.
  for (config::SongTemplate& song : songConfig->Songs) all.emplace_back(&song);
  return SearchGameSongsInAllStorefronts(std::move(all), std::move(storefronts), std::move(onProgress));
}

}  // namespace lumaro::musickit
