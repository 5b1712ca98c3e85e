/*
 * Gathers values per note in one shared static Summary and writes them as a CSV table.
 * RefreshGenerator empties the Summary, Setup stores the beatmap and its override, the Record
 * functions add values under text keys, and OutputData turns the notes into rows. Setup must come
 * before OutputData, which writes nothing without a beatmap.
 */
#include "game/rhythmgame/notes/GameInteractionSummaryGenerator.h"

#include <filesystem>

#include "core/storage/AppFiles.h"
#include "core/storage/Files.h"
#include "core/text/Decimals.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/notes/ScoringData.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "model/config/beatmaps.h"
#include "model/config/scoring.h"
#include "model/config/songs.h"

namespace lumaro {

// These seven titles must stay in the same order as kColumns in OutputData, since the cells are
// matched to them by position only.
static constexpr const char* kHeader =
    "InteractionId,Time Between Appear And Perfect,Tap Windows after MaxHitTimeOffsetMultipliers,"
    "Perfect+ Tap Time,Perfect Tap Time,Great Tap Time,Good Tap Time\n";

using Generator = GameInteractionSummaryGenerator;

Static<Generator::Summary> Generator::generator;

void Generator::RefreshGenerator() {
  // Replaces the whole Summary, including both templates, so Setup is needed again before the next
  // output.
  if (*GenerateSummary) *generator = {};
}

void Generator::Setup(Ptr<config::BeatmapTemplate> beatmapTemplate,
                      Ptr<config::BeatmapOverrideTemplate> overrideTemplate) {
  if (!*GenerateSummary) return;
  // The id must be read before the next line moves beatmapTemplate away. For another beatmap, call
  // RefreshGenerator first, because the old id would otherwise be kept and an error logged.
  RecordData(BEATMAP_ID_DATA_KEY, Concat(beatmapTemplate->id));
  generator->beatmapTemplate = std::move(beatmapTemplate);
  generator->overrideTemplate = std::move(overrideTemplate);
}

void Generator::RecordData(std::string_view key, std::string data) {
  if (!*GenerateSummary) return;
  const std::string name(key);
  if (generator->dataEntries.contains(name)) Logger::Error(0, Concat("Data already contains Data for key ", key));
  else generator->dataEntries[name] = std::move(data);
}

void Generator::RecordInteractionData(const InteractionInfo& info, std::string_view key, std::string data) {
  if (!*GenerateSummary) return;
  const std::string name(key);
  // The index operator creates an empty entry for a new id, so a note gets its row with its first
  // value.
  Entries& entries = generator->interactionsById[info.Id];
  if (entries.contains(name))
    Logger::Error(0, Concat("GameInteraction ", info.Id, " already contains Data for key ", key));
  else entries[name] = std::move(data);
}

// In seconds. A window lasts from the earliest to the latest touch with this judgement.
void Generator::RecordTimingWindows(const InteractionInfo& info, const BeatmapInstance& beatmap,
                                    const config::GameConfig& gameConfig) {
  auto record = [&](std::string_view key, double seconds) {
    RecordInteractionData(info, key, Concat(Decimals(seconds, 3)));
  };
  // HalfTimeForScoring covers one side of the perfect time, so it is doubled. The judgement values
  // below are therefore full widths too, although their keys say HALF_TIME.
  const double window = 2 * info.HalfTimeForScoring;
  RecordInteractionData(info, INTERACTION_IDENTIFIER, Concat(info.Id));
  record(INTERACTION_TIME_BETWEEN_APPEAR_AND_PERFECT, info.VisualSizeInformation.TimeToTravelFromVisibleToPerfect);
  record(INTERACTION_HTFSA_AFTER_TIME_OFFSET_MULTIPLIER, window);
  constexpr std::pair<ScoreType, std::string_view> kJudgements[] = {
      {ScoreType::APLUS, INTERACTION_VISUAL_TILE_HALF_TIME_FOR_APLUS},
      {ScoreType::A, INTERACTION_VISUAL_TILE_HALF_TIME_FOR_A},
      {ScoreType::B, INTERACTION_VISUAL_TILE_HALF_TIME_FOR_B},
      {ScoreType::C, INTERACTION_VISUAL_TILE_HALF_TIME_FOR_C}};
  for (const auto& [type, key] : kJudgements) {
    const float share = ScoringData::GetMaximumFractionOfTargetAreaForDefaultScoreType(type, gameConfig);
    // With a half time of 0.2, a share of 0.5 and a multiplier of 1.5, the window is 0.4 and the
    // recorded value 0.4 * 0.5 * 1.5 = 0.3 seconds.
    record(key, window * share * beatmap.GetTargetOffsetMultiplier(type, info.StarIndex));
  }
}

std::string Generator::FileName() {
  // Needs a beatmap, which OutputData checks before it calls this.
  const config::BeatmapTemplate& played = *generator->beatmapTemplate;
  const config::SongDifficulty* difficulty = logic::GetDifficulty(&played);
  const std::string overrideName =
      generator->overrideTemplate ? Concat(generator->overrideTemplate->id) : "NULL-OVERRIDE";
  // Id 12, label "Abc", difficulty "Hard" and no override give "12_Abc_Hard_NULL-OVERRIDE.csv".
  // Without a difficulty, its part is empty and two underscores meet.
  std::string name =
      Concat(played.id, "_", played.idLabel, "_", difficulty ? difficulty->idLabel : "", "_", overrideName, ".csv");
  // A slash would otherwise act as a folder separator, and OutputData creates only the folder
  // "InteractionData".
  std::ranges::replace(name, '/', '-');  // song names come from downloaded content
  return name;
}

// Missing values become empty cells.
void Generator::OutputData() {
  if (!*GenerateSummary || !generator->beatmapTemplate) return;
  constexpr std::string_view kColumns[] = {
      INTERACTION_IDENTIFIER,
      INTERACTION_TIME_BETWEEN_APPEAR_AND_PERFECT,
      INTERACTION_HTFSA_AFTER_TIME_OFFSET_MULTIPLIER,
      INTERACTION_VISUAL_TILE_HALF_TIME_FOR_APLUS,
      INTERACTION_VISUAL_TILE_HALF_TIME_FOR_A,
      INTERACTION_VISUAL_TILE_HALF_TIME_FOR_B,
      INTERACTION_VISUAL_TILE_HALF_TIME_FOR_C};
  std::string table = kHeader;
  for (int id = 0; generator->interactionsById.contains(id); ++id) {
    for (std::string_view column : kColumns) {
      if (const std::string* value = generator->interactionsById[id].Find(std::string(column))) table += *value;
      table += ',';
    }
    // Each cell adds a comma after itself, so the last comma of the row becomes the line break.
    table.back() = '\n';
  }
  const std::string folder = AppFiles::Current().DataFolder() + "/InteractionData";
  const std::string path = Concat(folder, "/", FileName());
  // Does nothing if the folder exists, but throws if it cannot be created.
  std::filesystem::create_directories(folder);
  core::WriteTextFile(path, table);
  Logger::Log(Concat("Written beatmap info to ", path));
}

}  // namespace lumaro
