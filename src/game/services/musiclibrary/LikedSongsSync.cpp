/*
 * Copies the player's liked songs into one playlist of their Apple Music library, and searches
 * their other playlists for songs to give as a reward. Run signs in, loads the storefront and the
 * library, finds or creates the playlist, adds what is missing and then scans for rewards. The
 * steps hand their results on through shared members, so their order matters and two runs must not
 * overlap. A failure before the songs are added ends the run, while a song that cannot be added
 * does not.
 */
#include "game/services/musiclibrary/LikedSongsSync.h"

#include <unordered_map>

#include "game/config/DeviceSettings.h"
#include "game/services/musiclibrary/IMusicKitAPI.h"
#include "game/services/musiclibrary/MusicKitLog.h"
#include "game/services/musiclibrary/MusicKitStatus.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/SmallSubProfiles.h"
#include "model/config/beatmaps.h"
#include "model/config/features.h"
#include "model/config/songs.h"
#include "model/musickitconfig.h"
#include "model/vantor.commands/campaign.h"

namespace lumaro::musickit {

template <class... P> void LikedSongsSync::Log(const P&... pieces) const { LogIfVerbose(*deviceSettings, pieces...); }

void LikedSongsSync::Report(Step step, float progress) const {
  if (onProgress) onProgress({step, progress});
}

Task<LikedSongsSync::Result> LikedSongsSync::Run(Callback<Progress> whenProgressing) {
  onProgress = std::move(whenProgressing);
  // Clears what an earlier run left behind. FindOrCreatePlaylist takes a set playlist as found, so
  // an old one would be used again.
  playlist.reset();
  rewards.clear();
  IMusicKitAPI& api = controller->MusicKitApi();
  co_await NextFrame();

  Report(Step::SigningIn);
  const MusicKitResult signedIn = co_await api.SignIn();
  if (!signedIn.Success()) co_return Result{ResultType::ErrorSigningIn};

  Report(Step::GettingStorefront);
  const auto storefronts = co_await api.GetStorefront();
  if (!storefronts.HasSingleResult()) co_return Result{ResultType::ErrorGettingStorefront};
  storefront = *storefronts.SingleResult();

  Report(Step::GettingUserPlaylists);
  auto playlists = co_await api.GetPlaylists();
  // A player without playlists is no error, so this asks for Success and not for results.
  if (!playlists.Success()) co_return Result{ResultType::ErrorGettingPlaylists};
  // These playlists have no tracks yet. FindRewards loads them one by one.
  library = std::move(playlists.Response->data);

  const ResultType found = co_await FindOrCreatePlaylist();
  if (found != ResultType::Success) co_return Result{found};
  Log("Apple Music Playlist queried, contains:", playlist->TrackCount(), " tracks");

  const bool allAdded = co_await AddMissingSongs();
  // Read once and used again for the result, so that the scan and SignupRewards agree even if the
  // profile changes in between.
  const bool looksForRewards = !userMusicKit->HasReceivedSyncReward();
  if (looksForRewards) co_await FindRewards();

  deviceSettings->AppleMusicUnseenLikedSong.SetValue(false);
  // One failed song keeps this flag, so the game still knows that a sync is due. The unseen flag
  // is cleared either way.
  if (allAdded) deviceSettings->AppleMusicUnsyncedLikedSong.SetValue(false);
  // Sent after both settings are updated, so listeners get the final values.
  likedSongsStatusChanged->Dispatch(
      {deviceSettings->AppleMusicUnseenLikedSong.Value(), deviceSettings->AppleMusicUnsyncedLikedSong.Value()});
  // The playlist is moved out, so nothing after this may read the member.
  Result result{ResultType::Success, std::move(playlist)};
  // SignupRewards stays unset if the reward was received before. An empty list means that the scan
  // found nothing.
  if (looksForRewards) result.SignupRewards = rewards;
  co_return result;
}

// ---- The playlist

Task<LikedSongsSync::ResultType> LikedSongsSync::FindOrCreatePlaylist() {
  if (userMusicKit->HasSetAppleMusicPlaylist()) {
    const ResultType asked = co_await FindSavedPlaylist();
    // Success without a playlist means that the saved id was wiped, so a new playlist is needed.
    if (asked != ResultType::Success || playlist) co_return asked;
  }
  co_return co_await CreatePlaylist();
}

// If a playlist can no longer be edited, the player has deleted it. Any other failure is treated as temporary.
Task<LikedSongsSync::ResultType> LikedSongsSync::FindSavedPlaylist() {
  auto saved = co_await controller->MusicKitApi().GetPlaylist(userMusicKit->AppleMusicPlaylistId());
  // A failure other than NotFound, such as a lost connection, keeps the saved id and ends the
  // sync. Wiping it here would lead to a second playlist.
  if (!saved.HasSingleResult() && !saved.NotFound) co_return ResultType::ErrorGettingPlaylists;
  if (saved.HasSingleResult() && saved.SingleResult()->CanEdit()) {
    Log("Profile had a playlist ID saved and we retrieved it from apple music");
    playlist = std::move(*saved.SingleResult());
    co_return ResultType::Success;
  }
  if (saved.HasSingleResult())
    Log("Profile had a playlist ID saved and we retrieved it from apple music BUT it was not editable so i think it "
        "was deleted.");
  Log("Profile had a playlist ID saved but we could not retrieve it so wiping.");
  // Wiped before the creation, so if that fails, the next sync goes straight to CreatePlaylist.
  co_await SavePlaylistId("");
  co_return ResultType::Success;
}

// The service may create a playlist even if its answer is lost, or if the game ends before the answer. So the device
// stores the ids of the earlier playlists, and the next sync uses the new playlist instead of creating a second one.
Task<LikedSongsSync::ResultType> LikedSongsSync::CreatePlaylist() {
  constexpr const char* kEarlierPlaylists = "MusicLibraryPlaylistsBeforeNewOne";  // one id on each line
  IMusicKitAPI& api = controller->MusicKitApi();
  const std::string name = MusicKitController::GetAppleMusicPlaylistName(*gameConfig);
  // Empty if no creation is pending.
  const std::string earlier = prefs->GetString(kEarlierPlaylists, "");
  const auto isLostOne = [&](const Playlist& each) {
    // The lost playlist has the right name, can be edited and was not there before. If earlier is
    // "\np1\n" and the library has p1 and p2 under that name, p2 is the one.
    return !earlier.empty() && each.Name() == name && each.CanEdit() &&
           earlier.find(Concat("\n", each.id, "\n")) == std::string::npos;
  };
  const auto lostOne = std::ranges::find_if(library, isLostOne);
  if (lostOne != library.end()) {
    playlist = *lostOne;
  } else {
    Log("Creating Apple Music Playlist:", name);
    Report(Step::CreatingPlaylist);
    // The leading line break puts one on both sides of each id, so a search for "\np1\n" cannot
    // match inside "p12". An empty library gives "\n", which still differs from a missing key.
    std::string ids = "\n";
    for (const Playlist& each : library) ids += each.id + "\n";
    prefs->SetString(kEarlierPlaylists, ids);
    // Must be saved before the request; otherwise a game that ends during the call leaves no trace
    // of it.
    prefs->Save();
    auto created = co_await api.CreatePlaylist(name, MusicKitController::GetAppleMusicPlaylistDescription(*gameConfig));
    // The stored ids are kept on failure, so the next sync can find a playlist that was created
    // after all. An id that is not plain is refused before it gets into the profile.
    if (!created.HasSingleResult() || !MusicKitUtils::IsPlainId(created.SingleResult()->id))
      co_return ResultType::ErrorCreatingPlaylist;
    playlist = std::move(*created.SingleResult());
  }
  Log("Apple Music Playlist created with ID:", playlist->id);
  co_await SavePlaylistId(playlist->id);
  // Deleted after the id is handed to the profile, so that until then the lost playlist can still
  // be recognised.
  prefs->DeleteKey(kEarlierPlaylists);
  // Loads the tracks, which a playlist from the library does not have. If this fails, the version
  // at hand is used.
  auto whole = co_await api.GetPlaylist(playlist->id);
  if (whole.HasSingleResult()) playlist = std::move(*whole.SingleResult());
  co_return ResultType::Success;
}

// Ends when the profile has the id.
Task<> LikedSongsSync::SavePlaylistId(std::string id) {
  co_await vexorClient->Answered();
  auto audit = New<vantor::commands::SetAppleMusicPlaylistId_VexorAudit>(gameConfig->Root());
  audit->playlistId = std::move(id);
  vexorClient->Execute(audit);
}

// ---- The songs

// The playlist may contain a song in the version of another country's catalogue, with another ISRC.
std::vector<std::string> LikedSongsSync::LeaveOutSongsOf(
    const Playlist& playlist, MusicKitController::SongsToAdd& songs) {
  // Covers the rows of all storefronts, not just the player's. One catalogue id may lead to
  // several ISRCs, hence the list.
  std::unordered_map<std::string, std::vector<std::string>> isrcsByCatalogueId;
  for (const auto& [isrc, song] : songs)
    for (const musickitconfig::StorefrontSongDataTemplate& row : song.SongTemplate->MusicKitData()->storefrontData)
      isrcsByCatalogueId[row.musicKitSongId].push_back(isrc);

  std::vector<std::string> log;
  const auto leaveOut = [&](const std::string& isrc, const char* reason) {
    const auto found = songs.find(isrc);
    if (found == songs.end()) return false;
    // The line is written before the erase, which makes found invalid.
    log.push_back(Concat("Removing song ", found->second.SongTemplate->idLabel, reason));
    songs.erase(isrc);
    return true;
  };
  for (const Track& track : playlist.Tracks()) {
    // The ISRC is tried first, then the catalogue id. If the liked song with ISRC A has a row with
    // id 77, a track with ISRC B and id 77 still removes A.
    if (leaveOut(track.ISRC(), " from list to add as already there")) continue;
    const auto known = isrcsByCatalogueId.find(track.CatalogId());
    if (known == isrcsByCatalogueId.end()) continue;
    for (const std::string& isrc : known->second)
      leaveOut(isrc, " from list to add as found the mapping rather than the ISRC");
  }
  return log;
}

Task<bool> LikedSongsSync::AddMissingSongs() {
  Report(Step::AddingSongsToPlaylist);
  MusicKitController::SongsToAdd songs = controller->GetLikedSongsToAddByISRC(storefront);
  std::string list;
  for (const auto& [isrc, song] : songs)
    list += Concat("\n Song:", song.SongTemplate->idLabel, " AppleMusicSongId:", song.AppleMusicSongId);
  Log("All Liked Songs To Add:", list);

  // Has to run before the loop below, because it removes songs from the map that the loop goes
  // through.
  for (const std::string& line : LeaveOutSongsOf(*playlist, songs)) Log(line);
  Log("Ready to add ", songs.size(), " songs");
  bool allAdded = true;
  int index = 0;
  for (const auto& [isrc, song] : songs) {
    // Counts the songs before this one: four songs report 0, 0.25, 0.5 and 0.75. With no songs the
    // loop does not run, so there is no division by zero.
    Report(Step::AddingSongsToPlaylist, static_cast<float>(index++) / static_cast<float>(songs.size()));
    Log("Adding song:", song.SongTemplate->idLabel, " to playlist");
    const MusicKitResult added =
        co_await controller->MusicKitApi().AddTrackToPlaylist(song.AppleMusicSongId, playlist->id);
    Log("Song add success:", added.Success());
    // A failure does not stop the remaining songs. The next sync leaves out those that the
    // playlist has by then.
    allAdded &= added.Success();
  }
  co_return allAdded;
}

// ---- The reward for the first sync

Task<> LikedSongsSync::FindRewards() {
  Report(Step::ScanningLibraryForReward);
  const Ptr<config::AppleMusicSettingsTemplate> settings = gameConfig->AppleMusicSettings;
  // Without settings there is no scan, and the list of rewards stays empty.
  if (!settings) co_return;
  OrderedMap<std::string, config::BeatmapTemplate*> unowned;  // the key is the ISRC
  for (config::BeatmapTemplate* beatmap : campaignSongs->AllBeatmapsInUserCampaign()) {
    const config::SongTemplate* song = beatmap->Song();
    // If several beatmaps share an ISRC, the first one that the player does not own is kept. Songs
    // without an ISRC could not be matched.
    if (song && !song->ISRC.empty() && !unowned.contains(song->ISRC) && !userBeatmaps->IsOwned(beatmap))
      unowned[song->ISRC] = beatmap;
  }

  const double start = FrameClock::Current().RealtimeSinceStartup();
  for (Playlist& each : library) {
    // Checked before each request, so no playlist is loaded once there are enough rewards.
    if (std::ssize(rewards) >= settings->NumberOfSongRewards) co_return;
    auto whole = co_await controller->MusicKitApi().GetPlaylist(each.id);
    if (whole.HasSingleResult()) {
      each = std::move(*whole.SingleResult());
      // The synced playlist is skipped, since its songs were put there by this sync.
      if (each.id != playlist->id) TakeMatches(each, unowned);
    }
    const double seconds = FrameClock::Current().RealtimeSinceStartup() - start;
    // Checked after a playlist, so a request is not cut short and at least one playlist is scanned
    // even with a limit of zero. Rewards found so far are kept.
    if (seconds >= settings->MaxTimeForPlaylistRewardScan().TotalSeconds()) {
      Log("Timed out matching beatmap from apple music playlists");
      co_return;
    }
  }
}

void LikedSongsSync::TakeMatches(const Playlist& from,
                                 const OrderedMap<std::string, config::BeatmapTemplate*>& unowned) {
  for (const Track& track : from.Tracks()) {
    // One playlist can have more matches than are still needed. With a limit of 3 and 2 found,
    // just one more is taken.
    if (std::ssize(rewards) >= gameConfig->AppleMusicSettings->NumberOfSongRewards) return;
    const auto found = unowned.find(track.ISRC());
    // The same song can be in several playlists, so a beatmap that is already a reward is passed
    // over.
    if (found == unowned.end() || std::ranges::count(rewards, found->second, &Ptr<config::BeatmapTemplate>::get) > 0)
      continue;
    Log("Matched beatmap ", found->second->idLabel, " from Apple Music Playlist:", from.Name());
    rewards.push_back(found->second);
  }
}

}  // namespace lumaro::musickit
