#pragma once
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "model/config/scoring.h"
#include "model/vantor.model.h"
#include "model/vantor.model/songs.h"

namespace lumaro::logic {

// What the player has achieved with one beatmap. All functions accept null.
struct BeatmapTOExtensions {
  static int GetGradeRank(const model::BeatmapTO* song) {
    const config::Grade* grade = song ? song->HighestGrade() : nullptr;
    return grade ? grade->rank : 0;
  }
  static bool HasAlreadyAchievedGrade(const model::BeatmapTO* song, const config::Grade& grade) {
    return GetGradeRank(song) >= grade.rank;
  }
  static int GetTotalStarsAchieved(const model::BeatmapTO* song) {
    const config::Grade* grade = song ? song->HighestGrade() : nullptr;
    return grade ? grade->starsForAchievingGrade : 0;
  }
  static config::BeatmapScore* GetHighestScoreOrDefault(const model::BeatmapTO* song) {
    return song ? song->HighestScore.get() : nullptr;
  }
  static int GetGradeCount(const List<model::GradeCountTO>& highestGrades, const config::Grade* grade) {
    for (const model::GradeCountTO& entry : highestGrades)
      if (grade && entry.grade_id == grade->id) return entry.count;
    return 0;
  }
};

}  // namespace lumaro::logic
