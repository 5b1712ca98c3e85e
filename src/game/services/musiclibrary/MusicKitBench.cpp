/*
 * Measures how long it takes to read a library of 5000 tracks from JSON pages, and then to take
 * the songs in it out of the liked songs. The pages are built once, before the timed loop. Each
 * round parses all of them, gathers the tracks in one playlist and passes it to
 * LikedSongsSync::LeaveOutSongsOf. Tracks and songs share ISRCs by design, so each round can check
 * how many songs are left.
 */
#include <benchmark/benchmark.h>

#include <ctime>

#include "game/services/musiclibrary/LikedSongsSync.h"
#include "model/config/songs.h"
#include "model/musickitconfig.h"

namespace lumaro::musickit {

namespace {

constexpr int kTracks = 5000, kTracksInPage = 100, kSongs = 1000;

// The numbers used here stay below 25000, so the sum keeps seven digits and each ISRC has 12
// characters.
std::string Isrc(int number) { return Concat("XXLUM", 2600000 + number); }

// Has the same length as a real answer.
std::string TrackJson(int number) {
  const std::string id = Concat(900'000'000 + number);
  const std::string artwork =
      R"({"width": 3000, "height": 3000, "url": "https://example.com/image/thumb/ab/cd/ef/01/{w}x{h}bb.jpg"})";
  return Concat(
      R"({"id": "i.)", id, R"(", "type": "library-songs", "href": "/v1/me/library/songs/i.)", id,
      R"(", "attributes": {"artwork": )", artwork,
      R"(, "artistName": "Odd Harbour Six", "discNumber": 1, "genreNames": ["Pop"],
      "durationInMillis": 215000, "releaseDate": "2020-01-02", "name": "Kites over Velmora", "hasLyrics": true, "albumName": "Harbour", "trackNumber": 3,
      "playParams": {"id": "i.)",
      id, R"(", "kind": "song", "isLibrary": true, "reporting": true, "catalogId": ")", id, R"("}},
      "relationships": {"catalog": {"data": [{"id": ")",
      id, R"(", "type": "songs", "href": "/v1/catalog/gb/songs/)", id, R"(", "attributes": {"artwork": )", artwork,
      R"(, "artistName": "Odd Harbour Six", "url": "https://example.com/gb/album/kites/123456?i=)", id,
      R"(", "discNumber": 1, "genreNames": ["Pop", "Music"], "durationInMillis": 215000, "releaseDate": "2020-01-02", "name": "Kites over Velmora",
      "isrc": ")",
      Isrc(number), R"(", "albumName": "Harbour", "trackNumber": 3, "composerName": "A. B. & C. D.",
      "playParams": {"id": ")",
      id, R"(", "kind": "song"}, "previews": [{"url": "https://example.com/assets/ab/cd/ef/01/preview.m4a"}]}}]}}})");
}

// Every fifth song of the game is in the library.
MusicKitController::SongsToAdd LikedSongs() {
  MusicKitController::SongsToAdd songs;
  for (int number = 0; number < kSongs; ++number) {
    auto song = New<config::SongTemplate>();
    // Song 199 gets the ISRC of track 4975, and song 200 that of track 5000, which does not exist.
    // So songs 0 to 199 match a track and the other 800 do not.
    song->ISRC = Isrc(number * 25);
    auto data = New<musickitconfig::SongDataTemplate>();
    data->id = 1 + number;
    auto row = New<musickitconfig::StorefrontSongDataTemplate>();
    // The tracks' ids start at 900000000, so no catalogue id here equals one of theirs. The ISRC
    // is what both sides share.
    row->musicKitSongId = Concat(700'000'000 + number);
    data->storefrontData.Add(row);
    song->set_MusicKitData(data.get());
    songs[song->ISRC] = {song, row->musicKitSongId};
  }
  return songs;
}

void ReadAndMatchALibrary(benchmark::State& state) {
  std::vector<std::string> pages;
  for (int first = 0; first < kTracks; first += kTracksInPage) {
    std::string page = R"({"next": "/v1/next", "data": [)";
    for (int number = first; number < first + kTracksInPage; ++number)
      page += Concat(number == first ? "" : ",", TrackJson(number));
    pages.push_back(page + "]}");
  }
  // In seconds. The game runs each of these steps in one frame. The fastest of all rounds counts, because the others
  // were disturbed.
  std::vector<double> pageTimes(pages.size(), 1);
  // A minimum can only fall from its start value, so a step that takes longer than a second is
  // still reported as 1000 ms.
  double matchTime = 1;
  const auto secondsSince = [](std::clock_t start) {
    return static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
  };
  for (auto _ : state) {
    state.PauseTiming();
    // LeaveOutSongsOf removes entries from the map, so each round needs a new one. The pause keeps
    // building it out of the measured time.
    MusicKitController::SongsToAdd songs = LikedSongs();
    state.ResumeTiming();
    Playlist playlist;
    Playlist::PlaylistRelationships::Tracks tracks;
    // Without this, the vector would grow during some pages, and the copying would count as their
    // reading time.
    tracks.data.reserve(kTracks);
    for (std::size_t i = 0; i < pages.size(); ++i) {
      const std::clock_t pageStart = std::clock();
      auto response = *ReadResponse<Track>(pages[i]);
      std::ranges::move(response.data, std::back_inserter(tracks.data));
      pageTimes[i] = std::min(pageTimes[i], secondsSince(pageStart));
    }
    playlist.relationships = Playlist::PlaylistRelationships();
    playlist.relationships->tracks = std::move(tracks);
    const std::clock_t matchStart = std::clock();
    benchmark::DoNotOptimize(LikedSongsSync::LeaveOutSongsOf(playlist, songs));
    matchTime = std::min(matchTime, secondsSince(matchStart));
    // 5000 / 25 = 200 songs are in the library, so 800 of the 1000 must be left.
    if (songs.size() != kSongs - kTracks / 25) state.SkipWithError("The songs were not found");
  }
  // First the fastest round of each page is found, then the slowest page among these.
  state.counters["longest page, ms"] = *std::ranges::max_element(pageTimes) * 1000;
  state.counters["matching, ms"] = matchTime * 1000;
}
BENCHMARK(ReadAndMatchALibrary)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace lumaro::musickit
