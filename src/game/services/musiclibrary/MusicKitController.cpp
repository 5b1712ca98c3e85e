/*
 * Creates the music API and the song searcher, shares one run of the liked songs' sync among its
 * callers, and picks the liked songs that the player's storefront offers. OnInjected has to run
 * before SignIn or GatherMusicKitInformation, which use the API that it creates. SyncLikedSongs
 * starts RunSync on the coroutine runner, and LikedSongsSync does the work. Its progress goes
 * through syncProgress to the listeners, and its result reaches the waiting callers through
 * syncResult.
 */
#include "game/services/musiclibrary/MusicKitController.h"

#include "game/config/values/VantorGameConfigExtensions.h"
#include "game/services/musiclibrary/LikedSongsSync.h"
#include "game/services/musiclibrary/MockMusicKitAPI.h"
#include "game/services/musiclibrary/MusicKitAPI.h"
#include "game/services/musiclibrary/MusicKitAddresses.h"
#include "game/services/musiclibrary/MusicKitDeveloperTokenProvider.h"
#include "game/services/musiclibrary/MusicKitSongSearcher.h"
#include "game/text/Lang.h"
#include "logic/campaign/songs/UserLikedBeatmaps.h"
#include "model/config/beatmaps.h"
#include "model/config/songs.h"
#include "model/musickitconfig.h"

namespace lumaro::musickit {

void MusicKitController::OnInjected() {
  musicKitApi = CreateMusicKitAPI();
  // The API gets its developer token from the provider through these two callbacks. After a
  // refusal the provider drops its stored token, so the next request asks the server again and
  // does not repeat the refused one.
  musicKitApi->Initialise(
      {.RequestTokenDelegate = {developerTokenProvider, &MusicKitDeveloperTokenProvider::RequestDeveloperToken},
       .DeveloperTokenRefused = {developerTokenProvider, &MusicKitDeveloperTokenProvider::ForgetDeveloperToken}});
  songSearcher = container->Create<MusicKitSongSearcher>(musicKitApi);
}

// Without an address, the music library is switched off. But if the phone's part is simulated, the service is simulated
// too.
Ref<IMusicKitAPI> MusicKitController::CreateMusicKitAPI() {
  const std::string address = MusicKitAddresses::WebApi(*gameConfig);
  if (address.empty()) return container->Create<MockMusicKitAPI>();
  return container->Create<MusicKitAPI>(address);
}

Task<MusicKitResult> MusicKitController::SignIn() { return musicKitApi->SignIn(); }

// ---- The playlist of the liked songs

static std::string TranslationOf(std::string_view configuredId, const char* usualId, const char* english) {
  const std::string id(configuredId);
  // An id from the config counts only if a translation exists for it. An empty or unknown id leads
  // to the usual text.
  return Lang::Tran(!id.empty() && Lang::HasTran(id) ? id : usualId, english);
}

std::string MusicKitController::GetAppleMusicPlaylistName(const config::GameConfig& gameConfig) {
  return TranslationOf(
      VantorGameConfigExtensions::GetAppleMusicPlaylistNameId(&gameConfig), "apple-music-playlist-name", "Loved Songs");
}

std::string MusicKitController::GetAppleMusicPlaylistDescription(const config::GameConfig& gameConfig) {
  return TranslationOf(VantorGameConfigExtensions::GetAppleMusicPlaylistDescriptionId(&gameConfig),
                       "apple-music-playlist-description", "Songs you've liked in Game");
}

// Returns the id from the first row that lists the storefront, or null if none does. The pointer
// leads into the song's own data, so it must not outlive the template.
static const std::string* CatalogueIdIn(const Storefront& storefront, const musickitconfig::SongDataTemplate& song) {
  for (const musickitconfig::StorefrontSongDataTemplate& row : song.storefrontData)
    for (const musickitconfig::StorefrontTemplate* country : row.storefronts())
      if (country && country->idLabel == storefront.id) return &row.musicKitSongId;
  return nullptr;
}

MusicKitController::SongsToAdd MusicKitController::GetLikedSongsToAddByISRC(const Storefront& country) const {
  SongsToAdd songs;
  for (const config::BeatmapTemplate* beatmap : userLikedBeatmaps->GetLikedBeatmaps()) {
    config::SongTemplate* song = beatmap ? beatmap->Song() : nullptr;
    // Several beatmaps can share a song, and the ISRC keeps it from being added twice: two liked
    // beatmaps of one song give one entry.
    if (!song || song->ISRC.empty() || !song->MusicKitData() || songs.contains(song->ISRC)) continue;
    // A song without an id for this country is left out. Its ISRC then stays free, so another song
    // with the same ISRC can still be added.
    if (const std::string* id = CatalogueIdIn(country, *song->MusicKitData())) songs[song->ISRC] = {song, *id};
  }
  return songs;
}

Task<MusicKitController::SyncLikedSongsResult> MusicKitController::SyncLikedSongs(
    Callback<SyncLikedSongsProgress> onProgress) {
  if (runningSync.Done()) {
    // The old result is cleared here and not at the end of a sync, because the callers read it
    // after the sync has finished.
    syncResult = {};
    syncProgress.RemoveAll();
    if (!likedSongsSync) likedSongsSync = container->Create<LikedSongsSync>();
    runningSync = coroutineRunner->StartCoroutine(RunSync());
  }
  if (onProgress) syncProgress.Add(onProgress);
  co_await runningSync;
  co_return syncResult;
}

Task<> MusicKitController::RunSync() {
  // The result goes into a member, because more than one caller may be waiting for this run.
  syncResult = co_await likedSongsSync->Run(
      {this, [this](SyncLikedSongsProgress progress) { syncProgress.Dispatch(progress); }});
}

// ---- For developers

Task<std::string> MusicKitController::GatherMusicKitInformation() {
  std::string text = "----- MusicKit Information -----\n";
  const auto storefronts = co_await musicKitApi->GetStorefront();
  if (storefronts.HasSingleResult()) {
    storefront = *storefronts.SingleResult();
    text += storefront->ToString() + "\n";
  }
  const auto playlists = co_await musicKitApi->GetPlaylists();
  if (!playlists.HasResults()) co_return text;
  // This refers into `playlists`, which must therefore live until the last request below has been
  // answered.
  const std::vector<Playlist>& all = playlists.Response->data;
  text += Concat("--- playlists count=", all.size(), " ---\n");
  for (std::size_t i = 0; i < all.size(); ++i) text += Concat(i, " - ", all[i].ToString(), "\n");
  text += "--- playlist details ---\n";
  for (std::size_t i = 0; i < all.size(); ++i) {
    const auto details = co_await musicKitApi->GetPlaylist(all[i].id);
    // A playlist whose details cannot be read is skipped. The others keep their index, so the
    // numbers agree with the list above.
    if (details.HasSingleResult()) text += Concat(i, " - ", details.SingleResult()->ToString(), "\n");
  }
  co_return text;
}

}  // namespace lumaro::musickit
