/*
 * Declares the implementation that talks to a server: the public methods build paths and JSON, and
 * Send does the exchange. Send signs in by itself when a token is no longer valid, so callers need
 * not call SignIn first.
 */
#pragma once
#include "game/services/musiclibrary/IMusicKitAPI.h"

namespace lumaro {
class DeveloperSettings;
}

namespace lumaro::musickit {

class MusicKitNativeInterface;

// Uses the real service. It limits the size of answers, and sends the tokens to no other host.
class MusicKitAPI final : public IMusicKitAPI {
 public:
  // The code under which Parse logs an answer it cannot read.
  static constexpr int AppleMusicErrorParsingResponse = 3303;

  explicit MusicKitAPI(std::string baseAddress) : baseAddress(std::move(baseAddress)) {}

  Task<MusicKitResult> SignIn() override { return SignInIfRequired(); }
  Task<MusicKitRequestResult<Storefront>> GetStorefronts() override;
  Task<MusicKitRequestResult<Storefront>> GetStorefront() override;
  Task<MusicKitRequestResult<Playlist>> GetPlaylists() override;
  Task<MusicKitRequestResult<Playlist>> GetPlaylist(std::string playlistId) override;
  Task<MusicKitRequestResult<Song>> GetSongByISRC(std::string storefrontId, std::string isrc) override;
  Task<MusicKitRequestResult<Playlist>> CreatePlaylist(std::string name, std::string description) override;
  Task<MusicKitResult> AddTrackToPlaylist(std::string trackId, std::string playlistId) override;

  template <class T>
  Task<MusicKitRequestResult<T>> CallMusicKitPostAPI(std::string path, std::string json, std::string description);

 private:
  Task<Answer> Get(std::string path, std::string description) override;
  Task<MusicKitResult> SignInIfRequired();
  Task<MusicKitResult> RequestUserToken();
  // Posts if postedJson has a value. The strings are taken by value because the coroutine can
  // outlive the caller's arguments.
  Task<Answer> Send(std::string path, std::optional<std::string> postedJson, std::string description);
  Task<MusicKitRequestResult<Playlist>> GetSinglePlaylist(std::string playlistId);

  template <class... P> void Log(const P&... pieces) const;

  Inject<MusicKitNativeInterface> nativeInterface;
  Inject<DeveloperSettings> developerSettings;
  // Put directly before paths that begin with a slash, so it should not end with one.
  const std::string baseAddress;
};

}  // namespace lumaro::musickit
