#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/services/musiclibrary/MusicKitResults.h"
#include "logic/Systems.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/game.fwd.h"
#include "model/config/songs.fwd.h"

namespace lumaro {
class DeveloperSettings;
namespace logic {
class UserLikedBeatmaps;
}
}  // namespace lumaro

namespace lumaro::musickit {

class IMusicKitAPI;
class LikedSongsSync;
class MusicKitDeveloperTokenProvider;
class MusicKitSongSearcher;

// Connects the game with the player's music library. It maintains a playlist there with the songs that the player has
// liked in the game. The first sync also looks for songs that it can give to the player as a reward.
class MusicKitController final : public Object {
 public:
  struct SyncLikedSongsProgress {
    enum class SyncLikedSongsProgressType {
      SigningIn,
      GettingStorefront,
      GettingUserPlaylists,
      GetPlaylistContents,  // never reported
      CreatingPlaylist,
      AddingSongsToPlaylist,
      ScanningLibraryForReward
    };
    SyncLikedSongsProgressType ProgressType{};
    float Progress = 0;  // from 0 to 1
  };

  struct SyncLikedSongsResult {
    enum class SyncLikedSongsResultType {
      ErrorSigningIn,
      ErrorGettingStorefront,
      ErrorGettingPlaylists,
      ErrorCreatingPlaylist,
      Success
    };
    SyncLikedSongsResultType Result{};
    std::optional<Playlist> LumaroPlaylist{};  // the playlist before the new songs were added; nullopt after an error
    // Songs of the game that are in the player's playlists, and that the player does not own. Nullopt if the sync did
    // not look for them.
    std::optional<std::vector<Ptr<config::BeatmapTemplate>>> SignupRewards{};
  };

  struct LikedSongToAddToPlaylist {
    Ptr<config::SongTemplate> SongTemplate;
    std::string AppleMusicSongId;  // its id in the catalogue of the player's storefront
  };
  using SongsToAdd = OrderedMap<std::string, LikedSongToAddToPlaylist>;  // the key is the ISRC

  IMusicKitAPI& MusicKitApi() const { return *musicKitApi; }
  MusicKitSongSearcher& SongSearcher() const { return *songSearcher; }

  Task<MusicKitResult> SignIn();
  // Only one sync runs at a time. A call during a sync returns the result of that sync. The sync continues if the
  // caller is destroyed.
  Task<SyncLikedSongsResult> SyncLikedSongs(Callback<SyncLikedSongsProgress> onProgress = {});
  SongsToAdd GetLikedSongsToAddByISRC(const Storefront& storefront) const;

  static std::string GetAppleMusicPlaylistName(const config::GameConfig& gameConfig);
  static std::string GetAppleMusicPlaylistDescription(const config::GameConfig& gameConfig);

  Task<std::string> GatherMusicKitInformation();  // for developers: describes the player's storefront and playlists

  void OnInjected() override;

 private:
  Ref<IMusicKitAPI> CreateMusicKitAPI();
  Task<> RunSync();

  Inject<DiContainer> container;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserLikedBeatmaps> userLikedBeatmaps;
  Inject<MusicKitDeveloperTokenProvider> developerTokenProvider;

  Ref<IMusicKitAPI> musicKitApi;
  Ref<MusicKitSongSearcher> songSearcher;
  Ref<LikedSongsSync> likedSongsSync;    // null before the first sync
  std::optional<Storefront> storefront;  // the last one that a developer has requested
  TaskHandle runningSync;
  SyncLikedSongsResult syncResult;
  Signal<SyncLikedSongsProgress> syncProgress;
};

}  // namespace lumaro::musickit
