#pragma once
#include <unordered_set>

#include "logic/beatmaps/BeatmapUsageData.h"

namespace lumaro::logic {

// Beatmaps that are used, with their songs and charts. Where it was asked for, also why each is used.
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
  void AddBeatmapUsageDetails(BeatmapTemplate* beatmap, std::string details);  // nothing when no usage is wanted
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

// What went when songs were removed, as one line for the log.
struct SongRemovalResult {
  std::vector<BeatmapTemplate*> BeatmapsRemoved;
  std::vector<config::SongTemplate*> SongsRemoved;
  void RemoveBeatmap(BeatmapTemplate* beatmap);  // both pass over none
  void RemoveSong(config::SongTemplate* song);
  std::string ToString() const;
};

}  // namespace lumaro::logic
