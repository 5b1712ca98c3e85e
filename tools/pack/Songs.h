#pragma once
#include "Bundles.h"
#include "Charts.h"
#include "art/LightBox.h"

// Creates the rows of all songs from the output of the sound maker and from content/songs/catalogue.json. The catalogue
// contains the order of the songs and their charts:
//   { "song": "kites", "difficulty": "Normal", "chart": "normal", "pro": "pro" }
class Songs {
 public:
  // The sources must contain the game's settings already, because they define how points are counted.
  explicit Songs(ContentSources& sources) : sources(sources) {}

  // `sounds` is the sound maker's output folder. Covers are painted into `assets`, as cover_kites.jpg. The notes of
  // each beatmap are a file of their own there, notes_kites.bytes, which the game reads when the song starts.
  void AddShipped(const std::filesystem::path& catalogue, const std::filesystem::path& sounds,
                  const std::filesystem::path& assets);
  // Also puts the music, the cover and the notes of each song into bundles. The server itself reads the files.
  void AddServed(const std::filesystem::path& catalogue, const std::filesystem::path& sounds,
                 const std::filesystem::path& assets, Bundles& bundles);

 private:
  struct Source {
    std::filesystem::path texts, sounds, assets;  // folders
    Bundles* bundles = nullptr;                   // null: the songs are shipped
  };
  void AddSongs(const std::filesystem::path& catalogue, const Source& source);
  bool CheckEntry(const Json& entry, const Source& source);  // false: the entry cannot be used
  void AddSong(const Json& entry, const Source& source);
  // `heardSong` is the description that the sound maker has written.
  void AddAssets(const std::string& song, const Json& heardSong, const Source& source);
  void AddTexts(const std::string& song, const Json& heardSong);
  void CheckPapers(const std::string& papers, const std::filesystem::path& song);
  Json SongRow(const Json& entry, const Json& heardSong) const;
  void AddCharts(const Json& entry, const Json& heardSong, const Source& source);
  PackedChart AddChart(const std::string& song, const std::string& chart, const std::string& difficulty,
                       const Json& moments, bool isPro, const Source& source);
  PackedChart::Points BestPoints(const std::string& difficulty) const;

  ContentSources& sources;
  std::set<std::string> listed;
  int count = 0;
};
