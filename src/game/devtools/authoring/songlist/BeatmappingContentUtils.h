#pragma once
#include "model/config/beatmaps.h"
#include "model/songconfig.h"

namespace lumaro {

// Finds the songs and beatmaps that authors are writing, and those that are complete, in the order of the song
// database.
// A song is work in progress (WIP) when it has music and its BibleId begins with TST or MST.
struct BeatmappingContentUtils {
  using SongConfig = songconfig::SongConfig;
  using GameConfig = config::GameConfig;

  static bool IsSongNameForBeatmapping(std::string_view name);
  static bool IsSongWIP(const config::SongTemplate* songTemplate);
  static std::vector<config::SongTemplate*> GetAllWIPSongs(const SongConfig& songConfig);
  static std::vector<config::BeatmapTemplate*> GetAllWIPBeatmaps(const SongConfig& songConfig);
  // Returns the variants that the configuration lists. If it lists none, returns the variants of all WIP songs.
  static std::vector<config::BeatmapVariant*> GetAllWIPBeatmapVariants(
      const SongConfig& songConfig, const GameConfig& gameConfig);
  static std::vector<config::BeatmapTemplate*> GetAllBeatmapperCompletedBeatmaps(const SongConfig& songConfig);
  static std::vector<config::SongTemplate*> GetAllBeatmapperCompletedBeatmapSongs(const SongConfig& songConfig);
  static std::vector<config::BeatmapVariant*> GetAllBeatmapperCompletedVariants(const SongConfig& songConfig);
};

}  // namespace lumaro
