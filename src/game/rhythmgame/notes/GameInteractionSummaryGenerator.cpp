#include "game/rhythmgame/notes/GameInteractionSummaryGenerator.h"

#include <filesystem>

#include "core/AppFiles.h"
#include "core/Files.h"
#include "core/text/Decimals.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/scoring/ScoringData.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "model/config/beatmaps.h"
#include "model/config/songs.h"

namespace lumaro {

static constexpr const char* kHeader =
    "InteractionId,Time Between Appear And Perfect,Tap Windows after MaxHitTimeOffsetMultipliers,"
    "Perfect+ Tap Time,Perfect Tap Time,Great Tap Time,Good Tap Time\n";

// Seconds; windows reach from the earliest touch to the latest.
void GameInteractionSummaryGenerator::RecordInteractionData(const InteractionInfo& info) {
  const double window = 2 * info.HalfTimeForScoring;
  rows += Concat(
      info.Id, ",", Decimals(info.VisualSizeInformation.TimeToTravelFromVisibleToPerfect, 3), ",", Decimals(window, 3));
  for (ScoreType type : {ScoreType::APLUS, ScoreType::A, ScoreType::B, ScoreType::C}) {
    const float share = ScoringData::GetMaximumFractionOfTargetAreaForDefaultScoreType(type, gameConfig);
    rows += Concat(",", Decimals(window * share * beatmap.GetTargetOffsetMultiplier(type, info.StarIndex), 3));
  }
  rows += '\n';
}

std::string GameInteractionSummaryGenerator::FileName(const config::BeatmapOverrideTemplate* overrideTemplate) const {
  const config::BeatmapTemplate& played = *beatmap.BeatmapTemplate();
  const config::SongDifficulty* difficulty = logic::GetDifficulty(&played);
  std::string name = Concat(played.id, "_", played.idLabel, "_", difficulty ? difficulty->idLabel : "", "_",
                            overrideTemplate ? Concat(overrideTemplate->id) : "NULL-OVERRIDE", ".csv");
  std::ranges::replace(name, '/', '-');  // labels come with downloaded content
  return name;
}

void GameInteractionSummaryGenerator::OutputData(const config::BeatmapOverrideTemplate* overrideTemplate) const {
  const std::string folder = AppFiles::Current().DataFolder() + "/InteractionData";
  const std::string path = Concat(folder, "/", FileName(overrideTemplate));
  std::filesystem::create_directories(folder);
  core::WriteTextFile(path, kHeader + rows);
  Logger::Log(Concat("Written beatmap info to ", path));
}

}  // namespace lumaro
