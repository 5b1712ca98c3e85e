#pragma once
#include "logic/RuleRecords.h"
#include "model/config/beatmaps.h"
#include "model/config/songs.h"

namespace lumaro::logic {

// A copy of a song in a catalogue. Its charts have the same notes as those of the original.
struct SongCopy {
  Ptr<config::SongTemplate> original, copy;
  struct Chart {
    Ptr<config::BeatmapVariant> original, copy;
  };
  std::vector<Chart> charts;
};

// Adds copies of the first `originals` songs of a catalogue. Only the rows of the song database are added.
std::vector<SongCopy> CopySongs(SongConfig& songs, std::size_t originals, std::size_t copies);

// Gives the player the first `count` songs of the catalogue with all their charts, played more or less well.
void OwnSongs(MyProfileTO& profile, const SongConfig& songs, std::size_t count);

}  // namespace lumaro::logic
