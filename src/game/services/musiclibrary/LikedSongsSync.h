#pragma once
#include "core/storage/PrefsStorage.h"
#include "game/services/musiclibrary/MusicKitController.h"

namespace lumaro {
class DeviceSettings;
namespace logic {
class UserMusicKit;
}
}  // namespace lumaro

namespace lumaro::musickit {

struct MusicKitLikedSongsStatusChangedEvent;

// Synchronises the liked songs, from the sign-in to the result. One object runs all syncs of a session, one after the
// other.
class LikedSongsSync final : public Object {
 public:
  using Progress = MusicKitController::SyncLikedSongsProgress;
  using Result = MusicKitController::SyncLikedSongsResult;

  Task<Result> Run(Callback<Progress> onProgress);

  // Removes the songs of the playlist from `songs`, which contains the songs to add. Returns a line for the log about
  // each.
  static std::vector<std::string> LeaveOutSongsOf(const Playlist& playlist, MusicKitController::SongsToAdd& songs);

 private:
  using ResultType = Result::SyncLikedSongsResultType;
  using Step = Progress::SyncLikedSongsProgressType;

  void Report(Step step, float progress = 0) const;
  Task<ResultType> FindOrCreatePlaylist();
  Task<ResultType> FindSavedPlaylist();
  Task<ResultType> CreatePlaylist();
  Task<bool> AddMissingSongs();  // returns false if some could not be added
  Task<> FindRewards();
  void TakeMatches(const Playlist& from, const OrderedMap<std::string, config::BeatmapTemplate*>& unowned);
  Task<> SavePlaylistId(std::string id);

  template <class... P> void Log(const P&... pieces) const;

  Inject<MusicKitController> controller;
  Inject<config::GameConfig> gameConfig;
  Inject<DeviceSettings> deviceSettings;
  Inject<IPrefsStorage> prefs;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserMusicKit> userMusicKit;
  Inject<logic::VexorLegacyClient> vexorClient;
  Inject<Signal<MusicKitLikedSongsStatusChangedEvent>> likedSongsStatusChanged;

  // The data of the current sync:
  Callback<Progress> onProgress;
  Storefront storefront;
  std::vector<Playlist> library;
  std::optional<Playlist> playlist;  // the playlist for the liked songs
  std::vector<Ptr<config::BeatmapTemplate>> rewards;
};

}  // namespace lumaro::musickit
