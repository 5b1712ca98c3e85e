#pragma once
// Functions for the properties of a beatmap: its availability, its variant and its chart. All of them accept null.
#include "logic/beatmaps/BeatmapUsageData.h"
#include "model/beatmapsconfig.h"
#include "model/config/scoring.fwd.h"

namespace lumaro::logic {

class FeatureFlags;
using config::BeatmapVariant;
using config::BeatmapVariantType;

bool IsNotAvailable(const BeatmapTemplate* beatmap);
bool IsInCampaign(const BeatmapTemplate* beatmap);
bool IsOutsideCampaign(const BeatmapTemplate* beatmap);  // true for an announced beatmap too
bool IsTutorial(const BeatmapTemplate* beatmap);
bool IsCalibration(const BeatmapTemplate* beatmap);
bool IsComingSoon(const BeatmapTemplate* beatmap);
bool IsApproved(const BeatmapTemplate* beatmap);  // the song may be used

// These functions read the beatmap's variant.
BeatmapVariant* GetBeatmapVariant(const BeatmapTemplate* beatmap);
config::SongDifficulty* GetDifficulty(const BeatmapTemplate* beatmap);
BeatmapVariantType GetBeatmapType(const BeatmapTemplate* beatmap);  // without a variant it is regular
int GetMaxScore(const BeatmapTemplate* beatmap);
int GetNumStars(const BeatmapTemplate* beatmap);
int GetVersion(const BeatmapTemplate* beatmap);
int GetMaxNumLanes(const BeatmapTemplate* beatmap);
bool GetIsComplete(const BeatmapTemplate* beatmap);
std::string GetDescription(const BeatmapTemplate* beatmap);
beatmapsconfig::BeatmapInteractionsTemplate* GetInteractionsReference(const BeatmapTemplate* beatmap);
assets::EngineAsset* GetInteractionsAsset(const BeatmapTemplate* beatmap);
config::SongTemplate* GetSongForSpecialBeatmappingMode(const BeatmapVariant* variant);

// These functions change the beatmap's variant. Without a variant they do nothing.
void SetDifficulty(const BeatmapTemplate* beatmap, config::SongDifficulty* difficulty);
void SetDescription(const BeatmapTemplate* beatmap, const std::string& description);
void SetInteractionsReference(const BeatmapTemplate* beatmap, beatmapsconfig::BeatmapInteractionsTemplate* chart);

// Returns the notes of the chart. Empty without a chart.
const List<config::InteractionData>& GetInteractionData(const BeatmapVariant* variant);
const List<config::BeatmapStar>& GetStars(const BeatmapVariant* variant);
const List<config::BeatmapMaxHitTimeOffsetMultiplier>& GetMaxHitTimeOffsetMultipliers(const BeatmapVariant* variant);
const List<config::BeatmapNumBeatsInHeightMultiplier>& GetNumBeatsInHeightModifiers(const BeatmapVariant* variant);
const List<config::BeatmapVisualImpactBeatTemplate>& GetVisualImpacts(const BeatmapVariant* variant);
inline const auto& GetInteractionData(const BeatmapTemplate* beatmap) {
  return GetInteractionData(GetBeatmapVariant(beatmap));
}
inline const auto& GetStars(const BeatmapTemplate* beatmap) { return GetStars(GetBeatmapVariant(beatmap)); }
inline const auto& GetMaxHitTimeOffsetMultipliers(const BeatmapTemplate* beatmap) {
  return GetMaxHitTimeOffsetMultipliers(GetBeatmapVariant(beatmap));
}
inline const auto& GetNumBeatsInHeightModifiers(const BeatmapTemplate* beatmap) {
  return GetNumBeatsInHeightModifiers(GetBeatmapVariant(beatmap));
}
inline const auto& GetVisualImpacts(const BeatmapTemplate* beatmap) {
  return GetVisualImpacts(GetBeatmapVariant(beatmap));
}

// True for the deluxe chart of a song. Without flags, deluxe charts count as switched on.
bool TestIsProMode(const BeatmapTemplate* beatmap, const FeatureFlags* featureFlags);
bool IsHarderFTUEBeatmap(const BeatmapVariant* variant);
int CalculateNumTapLanes(const BeatmapVariant* variant);  // 1 if there are no notes

// Returns the main configuration's settings for the beatmap's difficulty, or null.
config::SongDifficultyGameTemplate* GetGameDifficultyTemplate(const config::SongDifficulty* difficulty);
config::SongGenreTemplate* GetGenreTemplate(const config::SongTag* tag);
const List<config::RhythmGameVisualStreakTemplate>* GetRhythmGameVisualStreakTemplate(
    const BeatmapTemplate* beatmap, const config::RhythmGameVisualTemplate* visual);
const List<config::ScoringStarMilestone>* GetStarMilestonesForDifficulty(
    const BeatmapTemplate* beatmap, const GameConfig& gameConfig);

bool CanDifficultyBeSelected(const config::BeatmapPickerTemplate& picker, const config::SongDifficulty& difficulty);

// Whether the content of live events may refer to this beatmap.
enum class BeatmapTemplateTestGameValidityResultType {
  Valid,
  Invalid_NullBeatmap,
  Invalid_NotApproved,
  Invalid_NotInGame,
  Invalid_HasBanGroup
};
struct BeatmapTemplateTestGameValidityResult {
  BeatmapTemplateTestGameValidityResultType Result = BeatmapTemplateTestGameValidityResultType::Valid;
  std::string ErrorString;

  bool IsError() const { return Result != BeatmapTemplateTestGameValidityResultType::Valid; }
  std::string GetError(std::string_view prefix) const {
    return prefix.empty() ? ErrorString : Concat(prefix, " ", ErrorString);
  }
  void AddErrorIfNecessary(std::string_view prefix, std::vector<std::string>& errors) const {
    if (IsError()) errors.push_back(GetError(prefix));
  }
};
BeatmapTemplateTestGameValidityResult CheckCuratedBeatmapValidity(
    const BeatmapTemplate* beatmap, const BeatmapUsageData* beatmapsInGame);

}  // namespace lumaro::logic
