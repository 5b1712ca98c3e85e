#pragma once
#include "game/rhythmgame/notes/InteractionInfo.h"

namespace lumaro::logic {
class FeatureFlags;
}

namespace lumaro {

// Creates the InteractionInfo for each note of a beatmap. It contains the note's time, its time window, and how large
// its tile can be without touching others.
class InteractionInfoBuilder final {
 public:
  InteractionInfoBuilder(const BeatmapInstance& beatmap, const TrackSplineData& track,
                         const TrackSplineBeatmapData& lanes, const config::GameConfig& gameConfig,
                         const logic::FeatureFlags* featureFlags);

  std::vector<InteractionInfo> Build(bool generousTapAreas);

 private:
  InteractionInfo Create(const Ptr<config::InteractionData>& data, int id) const;
  void WidenTapAreas();
  void SetLaneBorders();
  void MarkOverlappingSwitchHolds();
  void SetTileExtents();  // notes on the same beat get the same height
  void SetTileExtentsOfBeat(std::size_t first, std::size_t end);
  void CopySizes();
  void FinishSizes();
  void SetStages();

  const BeatmapInstance& beatmap;
  const TrackSplineData& track;
  const TrackSplineBeatmapData& lanes;
  const config::GameConfig& gameConfig;
  const logic::FeatureFlags* featureFlags;
  std::vector<InteractionInfo> infos;
  std::vector<InteractionVisualSizeInformation> defaultSizes;  // the size of each tile without its neighbours
};

}  // namespace lumaro
