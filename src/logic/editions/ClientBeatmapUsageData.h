#pragma once
#include <unordered_set>

#include "logic/beatmaps/BeatmapUsageData.h"

namespace lumaro::logic {

// The beatmaps that are used, with their songs and charts. On request, it also records why each one is used.
class ClientBeatmapUsageData {
 public:
  struct UsageDetails {
    BeatmapTemplate* Beatmap;
    std::string Usage;
  };
  static ClientBeatmapUsageData CreateWithUsage();

  void EnableUsage() {
    if (!usage) usage.emplace();
  }
  bool WantsUsage() const { return usage.has_value(); }
  const std::optional<std::vector<UsageDetails>>& BeatmapUsage() const { return usage; }

  void AddBeatmap(BeatmapTemplate* beatmap);
  // Does nothing if details were not requested.
  void AddBeatmapUsageDetails(BeatmapTemplate* beatmap, std::string details);
  ClientBeatmapUsageData& PopulateWithAllBeatmapsInGame(const GameConfig& gameConfig, const SongConfig& songConfig);

  const std::vector<BeatmapTemplate*>& Beatmaps() const { return beatmaps.Beatmaps(); }
  const std::vector<config::SongTemplate*>& Songs() const { return songs; }
  bool HasBeatmap(const BeatmapTemplate* beatmap) const { return beatmaps.HasBeatmap(beatmap); }
  bool HasBeatmapId(std::uint32_t id) const { return beatmaps.HasBeatmapId(id); }
  bool HasSong(const config::SongTemplate* song) const { return song && HasSongId(song->id); }
  bool HasBeatmapVariant(const config::BeatmapVariant* variant) const {
    return variant && HasBeatmapVariantId(variant->id);
  }
  bool HasSongId(std::uint32_t id) const { return songIds.contains(id); }
  bool HasBeatmapVariantId(std::uint32_t id) const { return variantIds.contains(id); }

 private:
  BeatmapUsageData beatmaps;
  std::vector<config::SongTemplate*> songs;
  std::unordered_set<std::uint32_t> songIds, variantIds;
  std::optional<std::vector<UsageDetails>> usage;
};

// Describes what was removed together with songs, in one line for the log.
struct SongRemovalResult {
  std::vector<BeatmapTemplate*> BeatmapsRemoved;
  std::vector<config::SongTemplate*> SongsRemoved;
  void RemoveBeatmap(BeatmapTemplate* beatmap);  // both ignore null
  void RemoveSong(config::SongTemplate* song);
  std::string ToString() const;
};

}  // namespace lumaro::logic
