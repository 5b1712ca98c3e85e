#include "game/rhythmgame/scoring/GameSongStreakColorData.h"

#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/scoring/GameScoringUtils.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"
#include "game/rhythmgame/track/TrackSplineData.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"

namespace lumaro {

void GameSongStreakColorData::OnInjected() {
  rhythmGameDataChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/false);
}

void GameSongStreakColorData::RhythmGameDataChanged(
    TrackSplineData* trackSplineData, TrackSplineBeatmapData*, BeatmapInstance* beatmapInstance) {
  beatmapTemplate = beatmapInstance->BeatmapTemplate();
  streakColorByStreakMilestoneIndex.clear();
  const auto* milestones = gameScoringUtils->GetStreakDataForBeatmapDifficulty(beatmapTemplate.get());
  if (!milestones || milestones->empty()) {
    const config::SongDifficulty* difficulty = logic::GetDifficulty(beatmapTemplate.get());
    Logger::ErrorCh(
        "Game", 1602, "No difficulty streak data for difficulty:", difficulty ? difficulty->idLabel : "none",
        ", beatmap:", beatmapTemplate ? beatmapTemplate->idLabel : "none");
    return;
  }
  for (int i = -1; i <= static_cast<int>(milestones->size()); ++i)
    streakColorByStreakMilestoneIndex.TryAdd(i, Create(i, trackSplineData));
}

const StreakColorData& GameSongStreakColorData::GetStreakColorData(int streakMilestoneIndex) {
  if (!streakColorByStreakMilestoneIndex.contains(streakMilestoneIndex))
    streakColorByStreakMilestoneIndex.TryAdd(streakMilestoneIndex, Create(streakMilestoneIndex, nullptr));
  return streakColorByStreakMilestoneIndex.at(streakMilestoneIndex);
}

StreakColorData GameSongStreakColorData::Create(
    int streakMilestoneIndex, const TrackSplineData* trackSplineData) const {
  const config::RhythmGameVisualTemplate* visuals =
      gameConfig->Gameplay ? gameConfig->Gameplay->rhythmGameVisuals() : nullptr;
  StreakColorData::Sources sources;
  sources.settings = gameConfig->TopOfFunnelConfig;
  sources.song = beatmapTemplate ? beatmapTemplate->Song() : nullptr;
  sources.trackSkin = SkinOf(trackSkinProvider);
  sources.milestones = gameScoringUtils->GetStreakDataForBeatmapDifficulty(beatmapTemplate.get());
  sources.visualStreaks = logic::GetRhythmGameVisualStreakTemplate(beatmapTemplate.get(), visuals);
  if (visuals) sources.defaultVisualStreak = visuals->defaultRhythmGameVisualStreakTemplate;
  if (trackSplineData) sources.forcePerfectBarColorToStreakIndex = trackSplineData->ForcePerfectBarColorToStreakIndex;
  return StreakColorData(streakMilestoneIndex, sources);
}

}  // namespace lumaro
