#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "logic/random/RandomSelection.h"

namespace lumaro::logic {

// Some songs should come up more often than others; how much depends on what they are drawn for.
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
  // none when nothing weighs
  static BeatmapTemplate* ChooseWeightedTemplate(
      const std::vector<BeatmapTemplate*>& beatmaps, Weight drawnFor, VexorRandom& random) {
    BeatmapTemplate* const* chosen = ChooseFromWeight(
        beatmaps, [&](const BeatmapTemplate* beatmap) { return GetWeight(beatmap, drawnFor); }, random);
    return chosen ? *chosen : nullptr;
  }
};

}  // namespace lumaro::logic
