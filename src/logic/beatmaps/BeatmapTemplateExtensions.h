#pragma once
// What everybody asks of a beatmap: its availability, and what its variant and its chart say.
// A missing beatmap is no error here: every question has an answer for it.
#include "logic/beatmaps/BeatmapUsageData.h"
#include "model/beatmapsconfig.h"
#include "model/config/gameplay.h"

namespace lumaro::logic {

class FeatureFlags;
using config::BeatmapVariant;
using config::BeatmapVariantType;

bool IsNotAvailable(const BeatmapTemplate* beatmap);
bool IsInCampaign(const BeatmapTemplate* beatmap);
bool IsOutsideCampaign(const BeatmapTemplate* beatmap);  // also one that is announced
bool IsTutorial(const BeatmapTemplate* beatmap);
bool IsCalibration(const BeatmapTemplate* beatmap);
bool IsComingSoon(const BeatmapTemplate* beatmap);
bool IsApproved(const BeatmapTemplate* beatmap);  // the song may be used

// Of the beatmap's variant.
BeatmapVariant* GetBeatmapVariant(const BeatmapTemplate* beatmap);
config::SongDifficulty* GetDifficulty(const BeatmapTemplate* beatmap);
BeatmapVariantType GetBeatmapType(const BeatmapTemplate* beatmap);  // regular without a variant
int GetMaxScore(const BeatmapTemplate* beatmap);
int GetNumStars(const BeatmapTemplate* beatmap);
int GetVersion(const BeatmapTemplate* beatmap);
int GetMaxNumLanes(const BeatmapTemplate* beatmap);
bool GetIsComplete(const BeatmapTemplate* beatmap);
std::string GetDescription(const BeatmapTemplate* beatmap);
beatmapsconfig::BeatmapInteractionsTemplate* GetInteractionsReference(const BeatmapTemplate* beatmap);
assets::EngineAsset* GetInteractionsAsset(const BeatmapTemplate* beatmap);
config::SongTemplate* GetSongForSpecialBeatmappingMode(const BeatmapVariant* variant);

// These change the beatmap's variant. Without one they do nothing.
void SetDifficulty(const BeatmapTemplate* beatmap, config::SongDifficulty* difficulty);
void SetDescription(const BeatmapTemplate* beatmap, const std::string& description);
void SetInteractionsReference(const BeatmapTemplate* beatmap, beatmapsconfig::BeatmapInteractionsTemplate* chart);

// Of the chart; empty when there is none.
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

// The deluxe chart of a song. Without flags nobody can have switched it off.
bool TestIsProMode(const BeatmapTemplate* beatmap, const FeatureFlags* featureFlags);
bool IsHarderFTUEBeatmap(const BeatmapVariant* variant);
int CalculateNumTapLanes(const BeatmapVariant* variant);  // 1 without any note

// What the main configuration adds for the beatmap's difficulty, or none.
config::SongDifficultyGameTemplate* GetGameDifficultyTemplate(const config::SongDifficulty* difficulty);
config::SongGenreTemplate* GetGenreTemplate(const config::SongTag* tag);
const List<config::RhythmGameVisualStreakTemplate>* GetRhythmGameVisualStreakTemplate(
    const BeatmapTemplate* beatmap, const config::RhythmGameVisualTemplate* visual);
const List<config::ScoringStarMilestone>* GetStarMilestonesForDifficulty(
    const BeatmapTemplate* beatmap, const GameConfig& gameConfig);

bool CanDifficultyBeSelected(const config::BeatmapPickerTemplate& picker, const config::SongDifficulty& difficulty);

// May live events name this beatmap in their content?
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
