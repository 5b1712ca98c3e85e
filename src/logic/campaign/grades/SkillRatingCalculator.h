#pragma once
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "model/vantor.model.h"
#include "model/vantor.model/songs.fwd.h"

namespace lumaro::logic {

class UserBeatmaps;
class UserDebugData;

// Computes how well the player plays, from the best scores of the owned songs. Profiles show the average. Events match
// players by a certain position in the sorted scores, in thousandths.
class SkillRatingCalculator final : public Object {
 public:
  using Songs = std::vector<model::BeatmapTO*>;

  // A null difficulty includes all difficulties.
  Ptr<model::SkillRatingTO> CalculateSkillRatingForPlayerBeatmaps(
      const config::SongDifficulty* forSongDifficulty) const;
  Ptr<model::SkillRatingTO> CalculateSkillRatingWithBeatmaps(
      const List<model::BeatmapTO>& songs, const config::SongDifficulty* forSongDifficulty,
      std::optional<bool> proMode = {}) const;

  double CalculateSkillRatingQuartile(float skillQuartile, const config::SongDifficulty* difficulty,
                                      double fallbackValue) const;
  int CalculateSkillRatingQuartileForSongLeaderboardEvent3dp(
      const BeatmapTemplate* beatmap, const config::SongDifficulty* orSongDifficulty) const;
  // A value outside 0 to 1000 removes the override.
  void Cmd_Cheat_SetSongLeaderboardEventSkillRatingOverride(int songDifficultyId, int skill3dp);

 private:
  Songs GetSongsCopy(const config::SongDifficulty* difficulty) const;  // the lowest score first

  Inject<GameConfig> gameConfig;
  Inject<SongConfig> songConfig;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserDebugData> debugData;
};

}  // namespace lumaro::logic
