#pragma once
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"
#include "game/rhythmgame/scoring/StreakColorData.h"

namespace lumaro {

class GameScoringUtils;
class RhythmGameTrackSkinProvider;

// The milestones of the song's streak, from -1 (none reached yet) to one past the last.
class GameSongStreakColorData final : public Object, public IRhythmGameDataChangeListener, public IDiDestroyedHandler {
 public:
  const StreakColorData& GetStreakColorData(int streakMilestoneIndex);

  void RhythmGameDataChanged(TrackSplineData* trackSplineData, TrackSplineBeatmapData*,
                             BeatmapInstance* beatmapInstance) override;
  void OnInjected() override;
  void OnDiDestroyed() override;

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
