#pragma once
#include "Bundles.h"
#include "Charts.h"
#include "art/LightBox.h"

// Makes the rows of all songs from what the sound maker wrote about them and from content/songs/catalogue.json, which
// says in what order the game shows them, which of their charts it has, and the bars with which big moments begin:
//   { "song": "kites", "difficulty": "Normal", "chart": "normal", "pro": "pro", "moments": [17, 33] }
class Songs {
 public:
  // The sources must hold the game's settings already: they say how points grow.
  explicit Songs(ContentSources& sources) : sources(sources) {}

  // `sounds` is the sound maker's folder. Covers are painted into `covers`, as cover_kites.jpg.
  void AddShipped(const std::filesystem::path& catalogue, const std::filesystem::path& sounds,
                  const std::filesystem::path& covers);
  // Music, cover and notes of each go into bundles.
  void AddServed(const std::filesystem::path& catalogue, const std::filesystem::path& sounds,
                 const std::filesystem::path& covers, Bundles& bundles);

 private:
  struct Source {
    std::filesystem::path sounds, covers;
    Bundles* bundles = nullptr;  // none: the songs ship
  };
  void AddSong(const Json& entry, const Source& source);
  void AddAssets(const std::string& song, const Json& heardSong, const Source& source);
  void AddChart(const std::string& song, const std::string& chart, const std::string& difficulty, const Json& moments,
                bool isPro, const Source& source);
  bool HasMusicNumbers(const std::string& song) const;  // in a music service's catalogue
  std::vector<PackedChart::StreakMilestone> MilestonesOf(const std::string& difficulty) const;

  ContentSources& sources;
  int count = 0;
};
