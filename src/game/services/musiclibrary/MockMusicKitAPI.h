#pragma once
#include "game/services/musiclibrary/IMusicKitAPI.h"

namespace lumaro::musickit {

// Returns fixed data one frame after each request, for developers without the service and without a server.
class MockMusicKitAPI final : public IMusicKitAPI {
 public:
  Task<MusicKitResult> SignIn() override;
  Task<MusicKitRequestResult<Storefront>> GetStorefronts() override;
  Task<MusicKitRequestResult<Storefront>> GetStorefront() override;
  Task<MusicKitRequestResult<Playlist>> GetPlaylists() override;
  Task<MusicKitRequestResult<Playlist>> GetPlaylist(std::string playlistId) override;
  Task<MusicKitRequestResult<Song>> GetSongByISRC(std::string storefrontId, std::string isrc) override;
  Task<MusicKitRequestResult<Playlist>> CreatePlaylist(std::string name, std::string description) override;
  Task<MusicKitResult> AddTrackToPlaylist(std::string trackId, std::string playlistId) override;

 private:
  Task<Answer> Get(std::string path, std::string description) override;
};

}  // namespace lumaro::musickit
