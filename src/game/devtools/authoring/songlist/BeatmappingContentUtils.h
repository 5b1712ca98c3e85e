#pragma once
#include "model/config/beatmaps.h"
#include "model/songconfig.h"

namespace lumaro {

// Which songs and beatmaps are still being written, and which are complete. All in the order of the catalogue.
// A song is work in progress (WIP) when it has music and its BibleId begins with TST or MST.
struct BeatmappingContentUtils {
  using SongConfig = songconfig::SongConfig;
  using GameConfig = config::GameConfig;

  static bool IsSongNameForBeatmapping(std::string_view name);
  static bool IsSongWIP(const config::SongTemplate* songTemplate);
  static std::vector<config::SongTemplate*> GetAllWIPSongs(const SongConfig& songConfig);
  static std::vector<config::BeatmapTemplate*> GetAllWIPBeatmaps(const SongConfig& songConfig);
  // Those that the configuration names. When it names none: the variants of all songs in progress.
  static std::vector<config::BeatmapVariant*> GetAllWIPBeatmapVariants(
      const SongConfig& songConfig, const GameConfig& gameConfig);
  static std::vector<config::BeatmapTemplate*> GetAllBeatmapperCompletedBeatmaps(const SongConfig& songConfig);
  static std::vector<config::SongTemplate*> GetAllBeatmapperCompletedBeatmapSongs(const SongConfig& songConfig);
  static std::vector<config::BeatmapVariant*> GetAllBeatmapperCompletedVariants(const SongConfig& songConfig);
};

}  // namespace lumaro
