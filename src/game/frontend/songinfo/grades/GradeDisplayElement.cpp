#include "game/frontend/songinfo/grades/GradeDisplayElement.h"

#include "game/app/GameObjectUtils.h"
#include "game/ui/currency/TotalStarsElement.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "model/config/scoring.h"
#include "model/vantor.model/songs.h"

namespace lumaro {

void GradeDisplayElement::Setup(const vantor::model::BeatmapTO* beatmapTO) {
  if (!beatmapTO) return Setup(nullptr, 0, nullptr);
  Setup(beatmapTO->HighestGrade(), beatmapTO->HighestScore ? beatmapTO->HighestScore->absoluteScore : 0,
        logic::GetDifficulty(beatmapTO->template_()));
}

void GradeDisplayElement::Setup(const Ptr<config::Grade>& grade, int score,
                                const Ptr<config::SongDifficulty>& songDifficulty) {
  if (starsDisplay) starsDisplay->Setup(grade ? grade->starsForAchievingGrade : 0);
  SetMedal(
      grade,
      score > 0 && score == logic::GradingSystem::GetAbsoluteMaxScoreForDifficulty(*gameConfig, songDifficulty.get()));
}

void GradeDisplayElement::SetMedal(const Ptr<config::Grade>& grade, bool isPerfectScore) {
  if (!medalDisplay) return;
  const bool isMedal = grade && grading->IsMedalGrade(grade.get());
  medalDisplay->Setup(isMedal ? grade : nullptr, {}, isPerfectScore);
  medalDisplay->Owner()->SetActive(isMedal);
}

}  // namespace lumaro
