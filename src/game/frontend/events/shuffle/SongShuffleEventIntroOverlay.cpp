#include "game/frontend/events/shuffle/SongShuffleEventIntroOverlay.h"

#include "game/text/Lang.h"
#include "game/ui/lists/LocalPrefabPool.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/GradeLight.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/liveevents/SongShuffleEvent.h"
#include "logic/seasons/UserSeasons.h"
#include "logic/song/GameSetup.h"
#include "logic/utilities/MathUtils.h"
#include "model/config/beatmaps.h"
#include "model/config/scoring.h"
#include "model/config/songs.h"

namespace lumaro {

bool SongShuffleEventIntroOverlay::Populate(logic::LiveOpsEvent& game) {
  auto* event = As<logic::LiveOpsSongShuffleEvent>(&game);
  if (!event) return false;
  const config::BeatmapTemplate* song = gameSetup->BeatMap.get();
  const config::SongDifficulty* difficulty = logic::GetDifficulty(song);
  const float multiplier = event->GetPointsMultiplierForSong(*song);
  const std::vector<config::Grade*> shown = gameConfig->LiveOpsEventSettings->shuffleEvt->gradesToShowOnIntroScreen();
  LocalPrefabPool<Face> rows(engineFactory.get(), rowPrefab);
  int most = 0;
  for (config::Grade* grade : grades->GetSortedGradesAscending(logic::GetBeatmapType(song))) {
    const int points = logic::MathUtils::RoundToInt(
        multiplier * float(userSeasons->GetPointsPayoutForSongDifficultyAndGrade(difficulty, grade)));
    if (points <= most || std::ranges::count(shown, grade) == 0) continue;
    most = points;
    Face& row = *rows.GetNext();
    row.Placement()->SetAsFirstSibling();
    row.SetText(Lang::Number(grades->GetRequiredScoreForGrade(grade, difficulty).absoluteScore).ToString());
    row.SetDetail(Concat("+", Lang::Number(points).ToString()));
    row.GetComponentInChildren<GradeLight>(/*includeInactive=*/true)->SetGrade(float(grade->rank));
  }
  return true;
}

}  // namespace lumaro
