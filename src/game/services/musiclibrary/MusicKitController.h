#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/services/musiclibrary/MusicKitResults.h"
#include "logic/Systems.h"
#include "model/config.fwd.h"

namespace lumaro {
class DeviceSettings;
namespace logic {
class UserLikedBeatmaps;
}
}  // namespace lumaro

namespace lumaro::musickit {

class IMusicKitAPI;
class LikedSongsSync;
class MusicKitDeveloperTokenProvider;
class MusicKitSongSearcher;

// The way of the game to the player's music library. It keeps one playlist there with the songs that the player has
// liked in the game. Before the first sync has been rewarded, a sync also looks for songs to give as that reward.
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
    float Progress = 0;  // 0 to 1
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
    std::optional<Playlist> LumaroPlaylist{};  // as it was before the new songs; none after an error
    // Songs of the game that stand in the player's playlists, and that the player does not own. None: nothing was
    // looked for.
    std::optional<std::vector<Ptr<config::BeatmapTemplate>>> SignupRewards{};
  };

  struct LikedSongToAddToPlaylist {
    Ptr<config::SongTemplate> SongTemplate;
    std::string AppleMusicSongId;  // in the catalogue of the player's storefront
  };
  using SongsToAdd = OrderedMap<std::string, LikedSongToAddToPlaylist>;  // by their ISRC

  IMusicKitAPI& MusicKitApi() const { return *musicKitApi; }
  MusicKitSongSearcher& SongSearcher() const { return *songSearcher; }

  Task<MusicKitResult> SignIn();
  // One at a time: whoever asks during a sync gets the result of that one. It goes on when its caller has gone.
  Task<SyncLikedSongsResult> SyncLikedSongs(Callback<SyncLikedSongsProgress> onProgress = {});
  SongsToAdd GetLikedSongsToAddByISRC(const Storefront& storefront) const;

  static std::string GetAppleMusicPlaylistName(const config::GameConfig& gameConfig);
  static std::string GetAppleMusicPlaylistDescription(const config::GameConfig& gameConfig);

  Task<std::string> GatherMusicKitInformation();  // for developers: the player's storefront and playlists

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
  Ref<LikedSongsSync> likedSongsSync;    // none until the first sync
  std::optional<Storefront> storefront;  // the last that a developer asked for
  TaskHandle runningSync;
  SyncLikedSongsResult syncResult;
  Signal<SyncLikedSongsProgress> syncProgress;
};

}  // namespace lumaro::musickit
