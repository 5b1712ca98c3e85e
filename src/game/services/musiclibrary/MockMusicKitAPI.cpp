/*
 * Answers music service requests from constants and a few builders instead of a network. Each
 * request waits one frame, so callers go through a real suspension, and then succeeds whatever ids
 * or names it was given. MadeTrack feeds PlaylistWithTracks, which serves both GetPlaylist and
 * CreatePlaylist; the JSON constants go through ReadResponse, as the answers of the real service
 * do. Only SignIn changes state: it sets the two tokens that NeedsSignIn in MusicKitAPI.cpp
 * checks.
 */
#include "game/services/musiclibrary/MockMusicKitAPI.h"

#include "core/time/Clock.h"
#include "logic/platform/VexorTime.h"

namespace lumaro::musickit {

namespace {

// Used for both the number of tracks and the total in the playlist's meta, so the two agree.
// MusicKitAPITest.cpp expects 54 from TrackCount().
constexpr int kTracks = 54;

// Wraps ready objects in a successful result without going through JSON, so jsonResult is not
// filled here.
template <class T> MusicKitRequestResult<T> ResultOf(std::vector<T> data) {
  Response<T> response;
  response.data = std::move(data);
  return MusicKitRequestResult<T>::CreateSuccess(std::move(response));
}

// Leaves the relationships unset; PlaylistWithTracks adds them.
Playlist MadePlaylist(const std::string& id, const std::string& name) {
  Playlist playlist;
  playlist.id = id;
  playlist.type = "library-playlists";
  playlist.href = "/v1/me/library/playlists/" + id;
  Playlist::Attributes attributes;
  attributes.playParams = {id, "playlist", /*isLibrary=*/true};
  attributes.dateAdded = SystemClock::Read();
  attributes.canEdit = true;
  attributes.name = name;
  playlist.attributes = attributes;
  return playlist;
}

Track MadeTrack(int number) {
  Track track;
  track.id = Concat("mocktrack", number);
  track.type = "library-songs";
  track.href = "/v1/me/library/songs/" + track.id;
  Track::Attributes attributes;
  attributes.name = Concat("Light ", number);
  attributes.artistName = "The Lanterns";
  attributes.albumName = "Paper Boats";
  attributes.genreNames = {"Pop"};
  attributes.discNumber = 1;
  attributes.trackNumber = number;
  // Gives each track its own length: track 1 has 181,000 ms and track 54 has 234,000.
  attributes.durationInMillis = 180'000 + number * 1000;
  track.attributes = attributes;
  return track;
}

Playlist PlaylistWithTracks() {
  Playlist playlist = MadePlaylist("mockplaylist", "Evening at the harbour");
  auto& tracks = playlist.relationships.emplace().tracks.emplace();
  tracks.href = playlist.href + "/tracks";
  tracks.meta = {kTracks};
  for (int number = 1; number <= kTracks; ++number) tracks.data.push_back(MadeTrack(number));
  return playlist;
}

// Must stay readable for ReadResponse, because GetSongByISRC dereferences its result without a
// check. MusicKitAPITest.cpp relies on the duration 327693 and the artwork width 2400.
constexpr const char* kSong =
    R"({"data": [{"id": "900000007", "type": "songs", "href": "/v1/catalog/gb/songs/900000007",
  "attributes": {
    "artwork": {"bgColor": "1b2430", "textColor1": "f5efe0", "textColor2": "f2c14e", "textColor3": "c9c4b8",
      "textColor4": "c4a24a", "width": 2400, "height": 2400, "url": "https://example.com/covers/{w}x{h}.jpg"},
    "albumName": "Paper Boats", "artistName": "The Lanterns", "composerName": "Ida Wick", "name": "The Long Quay",
    "discNumber": 1, "trackNumber": 7, "durationInMillis": 327693, "genreNames": ["Pop", "Dance", "Music"],
    "isrc": "XXLUM2400099", "releaseDate": "2024-05-03", "url": "https://example.com/songs/900000007",
    "playParams": {"id": "900000007", "kind": "song"},
    "previews": [{"url": "https://example.com/previews/900000007.m4a"}]},
  "relationships": {
    "albums": {"href": "/v1/catalog/gb/songs/900000007/albums",
      "data": [{"id": "900000000", "type": "albums", "href": "/v1/catalog/gb/albums/900000000"}]},
    "artists": {"href": "/v1/catalog/gb/songs/900000007/artists",
      "data": [{"id": "800000000", "type": "artists", "href": "/v1/catalog/gb/artists/800000000"}]}}}]})";

constexpr const char* kOwnStorefront = R"({"data": [
  {"id": "gb", "type": "storefronts", "href": "/v1/storefronts/gb",
   "attributes": {"defaultLanguageTag": "en-GB", "name": "United Kingdom", "supportedLanguageTags": ["en-GB"]}}]})";

// The order matters to MusicKitAPITest.cpp, which expects Antigua and Barbuda at index 1.
constexpr const char* kStorefronts = R"({"data": [
  {"id": "ai", "type": "storefronts", "href": "//v1//storefronts//ai",
   "attributes": {"defaultLanguageTag": "en-GB", "name": "Anguilla", "supportedLanguageTags": ["en-GB"]}},
  {"id": "ag", "type": "storefronts", "href": "//v1//storefronts//ag",
   "attributes": {"defaultLanguageTag": "en-GB", "name": "Antigua and Barbuda", "supportedLanguageTags": ["en-GB"]}}]})";

}  // namespace

Task<MusicKitResult> MockMusicKitAPI::SignIn() {
  co_await NextFrame();
  const DateTime now = vexorTime->ExecutionTimestamp();
  // The user token ends first, after one minute, so signing in is needed again while the developer
  // token still has a minute left.
  developerTokenData = {"mock-developer", now + TimeSpan::FromMinutes(2)};
  userTokenData = {"mock-user", now + TimeSpan::FromMinutes(1)};
  co_return MusicKitResult{};
}

// An empty list with status 200 parses as a success without results, so CallMusicKitAPI gives
// callers no error here.
Task<IMusicKitAPI::Answer> MockMusicKitAPI::Get(std::string, std::string) {
  co_await NextFrame();
  co_return Answer{{}, /*status=*/200, R"({"data": []})"};
}

Task<MusicKitRequestResult<Storefront>> MockMusicKitAPI::GetStorefronts() {
  co_await NextFrame();
  auto response = *ReadResponse<Storefront>(kStorefronts);
  // Keeps the raw text with the parsed data, as Parse does for real answers.
  response.jsonResult = kStorefronts;
  co_return MusicKitRequestResult<Storefront>::CreateSuccess(std::move(response));
}

Task<MusicKitRequestResult<Storefront>> MockMusicKitAPI::GetStorefront() {
  co_await NextFrame();
  co_return MusicKitRequestResult<Storefront>::CreateSuccess(*ReadResponse<Storefront>(kOwnStorefront));
}

Task<MusicKitRequestResult<Playlist>> MockMusicKitAPI::GetPlaylists() {
  co_await NextFrame();
  co_return ResultOf<Playlist>(
      {MadePlaylist("mockplaylist1", "TestPlaylist1"), MadePlaylist("mockplaylist2", "TestPlaylist2")});
}

// Ignores the id: the playlist returned is mockplaylist, even for mockplaylist1 from GetPlaylists.
Task<MusicKitRequestResult<Playlist>> MockMusicKitAPI::GetPlaylist(std::string) {
  co_await NextFrame();
  co_return ResultOf<Playlist>({PlaylistWithTracks()});
}

// Returns a playlist that already has 54 tracks and a fixed name, not an empty one with the given
// name.
Task<MusicKitRequestResult<Playlist>> MockMusicKitAPI::CreatePlaylist(std::string, std::string) {
  co_await NextFrame();
  co_return ResultOf<Playlist>({PlaylistWithTracks()});
}

Task<MusicKitRequestResult<Song>> MockMusicKitAPI::GetSongByISRC(std::string, std::string) {
  co_await NextFrame();
  co_return MusicKitRequestResult<Song>::CreateSuccess(*ReadResponse<Song>(kSong));
}

Task<MusicKitResult> MockMusicKitAPI::AddTrackToPlaylist(std::string, std::string) {
  co_await NextFrame();
  co_return MusicKitResult{};
}

}  // namespace lumaro::musickit
