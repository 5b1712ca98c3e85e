#pragma once
#include "Charts.h"
#include "art/LightBox.h"

// Makes the rows of all songs from what the sound maker wrote about them and from content/songs/catalogue.json, which
// says in what order the game shows them, which of their charts it has, and the bars with which big moments begin:
//   { "song": "kites", "difficulty": "Normal", "chart": "normal", "pro": "pro", "moments": [17, 33] }
class Songs {
 public:
  Songs(ContentSources& sources, std::filesystem::path heard) : sources(sources), heard(std::move(heard)) {}

  void Add(const std::filesystem::path& catalogue);
  void WriteCovers(const std::filesystem::path& folder) const;  // cover_kites.jpg

 private:
  void AddSong(const Json& entry);
  void AddChart(const std::string& song, const std::string& chart, const std::string& difficulty, const Json& moments,
                bool isPro);
  std::vector<PackedChart::StreakMilestone> MilestonesOf(const std::string& difficulty) const;

  struct Cover {
    std::string name;
    lumaro::LightBox box;
    std::filesystem::path song;  // what it is made from
  };
  ContentSources& sources;      // with the game's settings already read: they say how points grow
  std::filesystem::path heard;  // the sound maker's folder "songs"
  std::vector<Cover> covers;
};
