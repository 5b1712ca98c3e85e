#pragma once
#include <map>

#include "core/time/Clock.h"

namespace httplib {
struct Request;
struct Response;
}  // namespace httplib

namespace lumaro::server {

// Simulates the web API of a music service. Its catalogue contains the game's songs that have an ISRC, and some other
// songs.
// Each user has a library with two playlists: one contains songs of the game, the other none. The game can add more.
// The library is kept until the server ends.
//   GET /v1/storefronts       GET /v1/me/storefront       GET /v1/catalog/COUNTRY/songs?filter[isrc]=ISRC
//   GET and POST /v1/me/library/playlists       GET .../playlists/ID       GET and POST .../playlists/ID/tracks
class MusicCatalogue {
 public:
  enum class Mood {
    Normal,
    Unauthorised,
    Broken,
    Rubbish,
    LosesAnswers  // runs each POST request, but answers with an error
  };

  struct Song {
    std::string title, artist, isrc;
    std::map<std::string, std::string> ids;  // by country
  };
  struct Playlist {
    std::string id, name;
    std::vector<const Song*> tracks;
  };

  explicit MusicCatalogue(Ref<IClock> clock) : clock(std::move(clock)) {}

  struct Token {
    std::string text;
    DateTime expiry;
  };
  Token IssueDeveloperToken();  // each request needs this token, and any user token

  void Answer(const httplib::Request& request, const std::string& path, httplib::Response& response);
  Mood mood = Mood::Normal;

 private:
  using Library = std::vector<Playlist>;
  struct Reply {
    int status;
    std::string json;
  };

  Reply Serve(const httplib::Request& request, const std::string& path);
  Reply ServePlaylists(const httplib::Request& request, Library& library);
  Reply ServeTracks(const httplib::Request& request, Playlist& playlist) const;
  bool HasTokens(const httplib::Request& request) const;
  void LoadSongs();
  Library& LibraryOf(const std::string& userToken);

  const Ref<IClock> clock;
  std::map<std::string, Song> songs;  // by ISRC
  std::map<std::string, DateTime> expiryByToken;
  std::map<std::string, Library> libraries;
  int playlistsMade = 0;
};

}  // namespace lumaro::server
