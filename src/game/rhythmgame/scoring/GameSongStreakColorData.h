#pragma once
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"
#include "game/rhythmgame/scoring/StreakColorData.h"

namespace lumaro {

class GameScoringUtils;
class RhythmGameTrackSkinProvider;

// The data of all streak milestones of a song. The indices go from -1 (no milestone yet) to one after the last
// milestone.
class GameSongStreakColorData final : public Object, public IRhythmGameDataChangeListener {
 public:
  const StreakColorData& GetStreakColorData(int streakMilestoneIndex);

  void RhythmGameDataChanged(TrackSplineData* trackSplineData, TrackSplineBeatmapData*,
                             BeatmapInstance* beatmapInstance) override;
  void OnInjected() override;

 private:
  StreakColorData Create(int streakMilestoneIndex, const TrackSplineData* trackSplineData) const;

  Inject<config::GameConfig> gameConfig;
  Inject<GameScoringUtils> gameScoringUtils;
  Inject<RhythmGameDataChangeNotifier> rhythmGameDataChangeNotifier;
  Inject<RhythmGameTrackSkinProvider> trackSkinProvider{optional};
  OrderedMap<int, StreakColorData> streakColorByStreakMilestoneIndex;
  Ptr<config::BeatmapTemplate> beatmapTemplate;
};

}  // namespace lumaro
