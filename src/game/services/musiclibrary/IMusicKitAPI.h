#pragma once
#include "game/services/musiclibrary/MusicKitResults.h"

namespace lumaro::logic {
class IVexorTime;
}

namespace lumaro::musickit {

// Gives the developer token, or an empty one.
using RequestDeveloperTokenDelegate = Func<Task<MusicKitTokenData>>;

struct MusicKitSetup {
  RequestDeveloperTokenDelegate RequestTokenDelegate{};
  Callback<> DeveloperTokenRefused{};  // by the service; the next request needs a new one
};

// The web API of the player's music service. Each request signs in first when it has to.
// An answer without data is a success: ask a result for HasResults or HasSingleResult.
class IMusicKitAPI : public Object {
 public:
  virtual void Initialise(MusicKitSetup setup) { musicKitSetup = std::move(setup); }
  virtual Task<MusicKitResult> SignIn() = 0;

  virtual Task<MusicKitRequestResult<Storefront>> GetStorefronts() = 0;
  virtual Task<MusicKitRequestResult<Storefront>> GetStorefront() = 0;  // the player's own
  virtual Task<MusicKitRequestResult<Playlist>> GetPlaylists() = 0;     // of the player's library, without their tracks
  virtual Task<MusicKitRequestResult<Playlist>> GetPlaylist(std::string playlistId) = 0;  // with all its tracks
  virtual Task<MusicKitRequestResult<Song>> GetSongByISRC(std::string storefrontId, std::string isrc) = 0;
  virtual Task<MusicKitRequestResult<Playlist>> CreatePlaylist(std::string name, std::string description) = 0;
  virtual Task<MusicKitResult> AddTrackToPlaylist(std::string trackId, std::string playlistId) = 0;

  bool IsSignedIn() const { return !NeedsSignIn(); }
  const std::optional<MusicKitTokenData>& DeveloperToken() const { return developerTokenData; }
  const std::optional<MusicKitTokenData>& UserToken() const { return userTokenData; }

 protected:
  bool NeedsSignIn() const;

  Inject<logic::IVexorTime> vexorTime;
  MusicKitSetup musicKitSetup;
  std::optional<MusicKitTokenData> developerTokenData, userTokenData;
};

}  // namespace lumaro::musickit
