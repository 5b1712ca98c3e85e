/*
 * Answers questions about a beatmap by following its links: the beatmap row leads to a variant,
 * and the variant to a chart with the notes. Two small helper families, FromVariant and FromChart,
 * do the null checks, so the public getters are single calls that name a field. Other functions go
 * from a difficulty or tag to its row in the main configuration, choose settings by difficulty, or
 * check whether a beatmap may be used in curated content. Nothing is cached, so a change made
 * through a setter shows in the next read.
 */
#include "logic/beatmaps/BeatmapTemplateExtensions.h"

#include "logic/features/FeatureFlags.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/notes.h"
#include "model/config/scoring.h"
#include "model/songconfig.h"

namespace lumaro::logic {

using config::BeatmapAvailability;

// A null beatmap has no availability at all, so every test built on this is false for it,
// IsNotAvailable included. A false from IsNotAvailable therefore doesn't prove that there is a
// beatmap.
static bool Has(const BeatmapTemplate* beatmap, BeatmapAvailability availability) {
  return beatmap && beatmap->availability == availability;
}

bool IsNotAvailable(const BeatmapTemplate* beatmap) { return Has(beatmap, BeatmapAvailability::NotAvailable); }
bool IsInCampaign(const BeatmapTemplate* beatmap) { return Has(beatmap, BeatmapAvailability::InCampaign); }
bool IsOutsideCampaign(const BeatmapTemplate* beatmap) {
  return Has(beatmap, BeatmapAvailability::OutsideCampaign) || IsComingSoon(beatmap);
}
bool IsTutorial(const BeatmapTemplate* beatmap) { return Has(beatmap, BeatmapAvailability::Tutorial); }
bool IsCalibration(const BeatmapTemplate* beatmap) { return Has(beatmap, BeatmapAvailability::Calibration); }
bool IsComingSoon(const BeatmapTemplate* beatmap) { return Has(beatmap, BeatmapAvailability::ComingSoon); }

bool IsApproved(const BeatmapTemplate* beatmap) {
  // A beatmap without a song counts as not approved. CheckCuratedBeatmapValidity relies on this
  // when it reads the song later.
  const config::SongTemplate* song = beatmap ? beatmap->Song() : nullptr;
  return song && song->LegalState == config::LegalState::Approved;
}

BeatmapVariant* GetBeatmapVariant(const BeatmapTemplate* beatmap) {
  return beatmap ? beatmap->BeatmapVariantReference() : nullptr;
}

// Reads a plain field, named by a member pointer. Without a variant the result is T(), which is 0
// for a number, false for a bool and an empty string for text, so a caller can't tell a missing
// variant from a real 0.
template <class T>
static T FromVariant(const BeatmapTemplate* beatmap, T BeatmapVariant::* field) {
  const BeatmapVariant* variant = GetBeatmapVariant(beatmap);
  return variant ? variant->*field : T();
}
// Handles the links to other rows, which are read through a getter and not a field. Null means
// either no variant or a variant without that link.
template <class T>
static T* FromVariant(const BeatmapTemplate* beatmap, T* (BeatmapVariant::*row)() const) {
  const BeatmapVariant* variant = GetBeatmapVariant(beatmap);
  return variant ? (variant->*row)() : nullptr;
}

config::SongDifficulty* GetDifficulty(const BeatmapTemplate* beatmap) {
  return FromVariant(beatmap, &BeatmapVariant::Difficulty);
}
BeatmapVariantType GetBeatmapType(const BeatmapTemplate* beatmap) {
  return FromVariant(beatmap, &BeatmapVariant::BeatmapType);
}
int GetMaxScore(const BeatmapTemplate* beatmap) { return FromVariant(beatmap, &BeatmapVariant::MaxScore); }
int GetNumStars(const BeatmapTemplate* beatmap) { return FromVariant(beatmap, &BeatmapVariant::NumStars); }
int GetVersion(const BeatmapTemplate* beatmap) { return FromVariant(beatmap, &BeatmapVariant::Version); }
int GetMaxNumLanes(const BeatmapTemplate* beatmap) { return FromVariant(beatmap, &BeatmapVariant::MaxNumLanes); }
bool GetIsComplete(const BeatmapTemplate* beatmap) { return FromVariant(beatmap, &BeatmapVariant::IsComplete); }
std::string GetDescription(const BeatmapTemplate* beatmap) {
  return FromVariant(beatmap, &BeatmapVariant::Description);
}
beatmapsconfig::BeatmapInteractionsTemplate* GetInteractionsReference(const BeatmapTemplate* beatmap) {
  return FromVariant(beatmap, &BeatmapVariant::InteractionsReference);
}
assets::EngineAsset* GetInteractionsAsset(const BeatmapTemplate* beatmap) {
  return FromVariant(beatmap, &BeatmapVariant::InteractionsAsset);
}

config::SongTemplate* GetSongForSpecialBeatmappingMode(const BeatmapVariant* variant) {
  return variant ? variant->Song() : nullptr;
}

// The const covers the beatmap row only. The variant is a separate object, so the change is seen
// by any other beatmap that refers to the same variant.
void SetDifficulty(const BeatmapTemplate* beatmap, config::SongDifficulty* difficulty) {
  if (BeatmapVariant* variant = GetBeatmapVariant(beatmap)) variant->set_Difficulty(difficulty);
}
void SetDescription(const BeatmapTemplate* beatmap, const std::string& description) {
  if (BeatmapVariant* variant = GetBeatmapVariant(beatmap)) variant->Description = description;
}
void SetInteractionsReference(const BeatmapTemplate* beatmap, beatmapsconfig::BeatmapInteractionsTemplate* chart) {
  if (BeatmapVariant* variant = GetBeatmapVariant(beatmap)) variant->set_InteractionsReference(chart);
}

using Chart = beatmapsconfig::BeatmapInteractionsTemplate;

template <class T>
static const List<T>& FromChart(const BeatmapVariant* variant, List<T> Chart::* list) {
  // A static list, because the function returns a reference and a local list would be gone by the
  // time the caller reads it. All callers with the same T share it.
  static const List<T> none;
  const Chart* chart = variant ? variant->InteractionsReference() : nullptr;
  return chart ? chart->*list : none;
}

const List<config::InteractionData>& GetInteractionData(const BeatmapVariant* variant) {
  return FromChart(variant, &Chart::InteractionData);
}
const List<config::BeatmapStar>& GetStars(const BeatmapVariant* variant) { return FromChart(variant, &Chart::Stars); }
const List<config::BeatmapMaxHitTimeOffsetMultiplier>& GetMaxHitTimeOffsetMultipliers(const BeatmapVariant* variant) {
  return FromChart(variant, &Chart::MaxHitTimeOffsetMultipliers);
}
const List<config::BeatmapNumBeatsInHeightMultiplier>& GetNumBeatsInHeightModifiers(const BeatmapVariant* variant) {
  return FromChart(variant, &Chart::NumBeatsInHeightModifiers);
}
const List<config::BeatmapVisualImpactBeatTemplate>& GetVisualImpacts(const BeatmapVariant* variant) {
  return FromChart(variant, &Chart::VisualImpacts);
}

bool TestIsProMode(const BeatmapTemplate* beatmap, const FeatureFlags* featureFlags) {
  return beatmap && (!featureFlags || featureFlags->DeluxeModeEnabled()) &&
         GetBeatmapType(beatmap) == BeatmapVariantType::Promode;
}

bool IsHarderFTUEBeatmap(const BeatmapVariant* variant) {
  // The marker is looked for in the free text of the description, anywhere in it and with exact
  // case. Editing that text, for example with SetDescription, can change the answer.
  return variant && variant->Description.find("Tutorial-Harder") != std::string::npos;
}

int CalculateNumTapLanes(const BeatmapVariant* variant) {
  // The start value of -1 marks that no note was seen. Otherwise the result is the highest Track
  // itself, with nothing added: Tracks 1, 3 and 2 give 3.
  int lanes = -1;
  for (const config::InteractionData& note : GetInteractionData(variant)) lanes = std::max(lanes, note.Track);
  return lanes == -1 ? 1 : lanes;
}

config::SongDifficultyGameTemplate* GetGameDifficultyTemplate(const config::SongDifficulty* difficulty) {
  // The configuration is reached through the root that owns the difficulty, so the caller needn't
  // pass it. If that root has no GameConfig, the answer is null.
  GameConfig* gameConfig = difficulty ? difficulty->Root().GetDb<GameConfig>() : nullptr;
  if (!gameConfig) return nullptr;
  for (auto& row : gameConfig->SongDifficulty)
    if (row.difficultyTag_id == difficulty->id) return &row;
  return nullptr;
}

// Works like GetGameDifficultyTemplate, but matches a genre row by the id of the tag. The first
// matching row wins.
config::SongGenreTemplate* GetGenreTemplate(const config::SongTag* tag) {
  GameConfig* gameConfig = tag ? tag->Root().GetDb<GameConfig>() : nullptr;
  if (!gameConfig) return nullptr;
  for (auto& row : gameConfig->SongGenres)
    if (row.GenreTag_id == tag->id) return &row;
  return nullptr;
}

const List<config::RhythmGameVisualStreakTemplate>* GetRhythmGameVisualStreakTemplate(
    const BeatmapTemplate* beatmap, const config::RhythmGameVisualTemplate* visual) {
  const config::SongDifficulty* difficulty = GetDifficulty(beatmap);
  if (!difficulty || !visual) return nullptr;
  // An entry can serve several difficulties, and the first one that lists this id is used. The
  // returned pointer leads into visual, so it mustn't outlive it.
  for (auto& entry : visual->streakDataForDifficulties)
    if (Contains(entry.difficulties_id, difficulty->id)) return &entry.streakData;
  return nullptr;
}

const List<config::ScoringStarMilestone>* GetStarMilestonesForDifficulty(
    const BeatmapTemplate* beatmap, const GameConfig& gameConfig) {
  const auto& milestones = gameConfig.TopOfFunnelConfig->StarMilestones;
  if (!beatmap || milestones.empty()) return nullptr;
  const config::SongDifficulty* difficulty = GetDifficulty(beatmap);
  // Difficulties are compared by address, not by id, so both must come from the same loaded rows.
  for (auto& entry : milestones)
    if (entry.Difficulty() == difficulty) return &entry.ScoringStarMilestones;
  // A difficulty without an entry of its own falls back to the first entry, so the order of the
  // list matters. Null comes back only for a null beatmap or an empty list.
  return &milestones[0].ScoringStarMilestones;
}

bool CanDifficultyBeSelected(const config::BeatmapPickerTemplate& picker, const config::SongDifficulty& difficulty) {
  for (auto& group : picker.SelectionGroups)
    if (group.DifficultyModes_id.empty() || Contains(group.DifficultyModes_id, difficulty.id)) return true;
  return false;
}

BeatmapTemplateTestGameValidityResult CheckCuratedBeatmapValidity(
    const BeatmapTemplate* beatmap, const BeatmapUsageData* beatmapsInGame) {
  using enum BeatmapTemplateTestGameValidityResultType;
  if (!beatmap) return {Invalid_NullBeatmap, "Beatmap is null"};
  // Reads the beatmap's label, so it may be called only after the null check above.
  auto fail = [&](auto type, const char* reason) {
    return BeatmapTemplateTestGameValidityResult{type, Concat("Beatmap [", beatmap->idLabel, "] ", reason)};
  };
  // The checks stop at the first failure, so a beatmap with several problems reports one. This one
  // must come before the ban group check, because it also makes sure that Song() isn't null there.
  if (!IsApproved(beatmap)) return fail(Invalid_NotApproved, "is not approved");
  // Passing null for beatmapsInGame skips this check.
  if (beatmapsInGame && !beatmapsInGame->HasBeatmap(beatmap)) return fail(Invalid_NotInGame, "is not in the game");
  if (!beatmap->Song()->banGroup_id.empty())
    return fail(Invalid_HasBanGroup, "has a banGroup set. V1 of dynamic campaigns forbids this");
  return {};
}

}  // namespace lumaro::logic
