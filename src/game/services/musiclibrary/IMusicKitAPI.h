#pragma once
#include "game/services/musiclibrary/MusicKitResults.h"

namespace lumaro::logic {
class IVexorTime;
}

namespace lumaro::musickit {

// Returns the developer token, or an empty one.
using RequestDeveloperTokenDelegate = Func<Task<MusicKitTokenData>>;

struct MusicKitSetup {
  RequestDeveloperTokenDelegate RequestTokenDelegate{};
  Callback<> DeveloperTokenRefused{};  // the service has refused the token, so the next request needs a new one
};

// The web API of the player's music service. Each request signs in first if necessary.
// An answer without data is a success: check HasResults or HasSingleResult.
class IMusicKitAPI : public Object {
 public:
  virtual void Initialise(MusicKitSetup setup) { musicKitSetup = std::move(setup); }
  virtual Task<MusicKitResult> SignIn() = 0;

  virtual Task<MusicKitRequestResult<Storefront>> GetStorefronts() = 0;
  virtual Task<MusicKitRequestResult<Storefront>> GetStorefront() = 0;  // the player's own storefront
  virtual Task<MusicKitRequestResult<Playlist>> GetPlaylists() = 0;     // the player's playlists without their tracks
  virtual Task<MusicKitRequestResult<Playlist>> GetPlaylist(std::string playlistId) = 0;  // with all tracks
  virtual Task<MusicKitRequestResult<Song>> GetSongByISRC(std::string storefrontId, std::string isrc) = 0;
  virtual Task<MusicKitRequestResult<Playlist>> CreatePlaylist(std::string name, std::string description) = 0;
  virtual Task<MusicKitResult> AddTrackToPlaylist(std::string trackId, std::string playlistId) = 0;
  // Requests any other path, such as "/v1/me/library/songs", for one of the records Storefront, Playlist, Track and
  // Song. The description is for the log.
  template <class T> Task<MusicKitRequestResult<T>> CallMusicKitAPI(std::string path, std::string description);

  bool IsSignedIn() const { return !NeedsSignIn(); }
  const std::optional<MusicKitTokenData>& DeveloperToken() const { return developerTokenData; }
  const std::optional<MusicKitTokenData>& UserToken() const { return userTokenData; }

 protected:
  // The body of an answer, or an error.
  struct Answer : MusicKitResult {
    int status = 0;  // of HTTP
    std::string body{};
  };
  virtual Task<Answer> Get(std::string path, std::string description) = 0;
  template <class T> static MusicKitRequestResult<T> Parse(Answer answer);
  bool NeedsSignIn() const;

  Inject<logic::IVexorTime> vexorTime;
  MusicKitSetup musicKitSetup;
  std::optional<MusicKitTokenData> developerTokenData, userTokenData;
};

}  // namespace lumaro::musickit
