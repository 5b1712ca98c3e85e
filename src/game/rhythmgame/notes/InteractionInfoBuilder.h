#pragma once
#include "game/rhythmgame/notes/InteractionInfo.h"

namespace lumaro::logic {
class FeatureFlags;
}

namespace lumaro {

// Turns a beatmap's notes into infos for this play: when each is due, how exactly it must be hit, and how far its tile
// may reach without touching its neighbours.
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
  void SetTileExtents();  // notes on one beat get tiles of one height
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
  std::vector<InteractionVisualSizeInformation> defaultSizes;  // of each, as if it were alone
};

}  // namespace lumaro
