#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "logic/random/RandomSelection.h"

namespace lumaro::logic {

// Some songs are drawn more often than others. The weight of a song depends on the purpose of the draw.
struct SongSelectionWeightingUtils {
  using Weight = int config::SongSelectionWeighting::*;
  static constexpr Weight totaliser = &config::SongSelectionWeighting::totaliser;
  static constexpr Weight easyQueue = &config::SongSelectionWeighting::easyQueue;
  static constexpr Weight gacha = &config::SongSelectionWeighting::box;
  static constexpr Weight dailyShuffle = &config::SongSelectionWeighting::shuffle;

  static int GetWeight(const BeatmapTemplate* beatmap, Weight drawnFor) {  // 1 for a song without weights
    const config::SongTemplate* song = beatmap ? beatmap->Song() : nullptr;
    const config::SongSelectionWeighting* weights = song ? song->SelectionWeighting() : nullptr;
    return weights ? weights->*drawnFor : 1;
  }
  // Returns null if no song has a weight. But a box gives any of them then, because the player has earned or bought it.
  static BeatmapTemplate* ChooseWeightedTemplate(
      const std::vector<BeatmapTemplate*>& beatmaps, Weight drawnFor, VexorRandom& random) {
    const auto weigh = [&](const BeatmapTemplate* beatmap) { return GetWeight(beatmap, drawnFor); };
    const bool drawsAny =
        drawnFor == gacha && std::ranges::none_of(beatmaps, [&](auto* song) { return weigh(song) > 0; });
    BeatmapTemplate* const* chosen =
        ChooseFromWeight(beatmaps, [&](auto* beatmap) { return drawsAny ? 1 : weigh(beatmap); }, random);
    return chosen ? *chosen : nullptr;
  }
};

}  // namespace lumaro::logic
