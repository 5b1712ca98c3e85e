/*
 * Turns the catalogue rows of one beatmap into the state that a running song reads, and answers
 * questions about timing and scoring from it. Both public setup methods store their templates and
 * then run Setup, which empties the derived lists before it fills them again. The multipliers and
 * star thresholds are built first and then changed by the active override. After that the notes
 * are checked, limited to the playable range, copied and simplified. The modifier queries search
 * the resulting lists and return 1 if nothing applies.
 */
#include "game/rhythmgame/beatmap/BeatmapInstance.h"

#include <limits>

#include "data/ProtoInput.h"
#include "game/config/values/SongExtensions.h"
#include "logic/beatmaps/BeatmapUtils.h"
#include "model/beatmapsconfig.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/scoring.h"
#include "model/config/songs.h"

namespace lumaro {

namespace {

using config::FlickDirection;
using config::InteractionType;

constexpr int kNoStarMilestones = 1603;

struct Beats {
  float start = 0, end = 0;
};

// A note without a first or last point counts as lasting from beat 0 to beat 0.
Beats BeatsOf(const config::InteractionData& note) {
  const config::InteractionPoint* first = logic::GetFirstPoint(note);
  const config::InteractionPoint* last = logic::GetLastPoint(note);
  return first && last ? Beats{first->BeatOffset, last->BeatOffset} : Beats();
}

// Returns the multiplier of the last row that starts at or before this beat.
template <class Row>
float MultiplierAt(float beat, const std::vector<Ptr<Row>>& rows) {
  // The search runs from the back, so the rows must be sorted by BeatIndex. With rows at beats 0,
  // 16 and 32, beat 20 skips the row at 32 and gets the multiplier of the row at 16.
  for (auto row = rows.rbegin(); row != rows.rend(); ++row)
    if ((*row)->BeatIndex <= beat) return (*row)->Multiplier;
  return 1;
}

// The result points into the given list, so it is valid only as long as that list is unchanged. If
// a difficulty occurs twice, the first row is used.
template <class Row>
const Row* ForDifficulty(const List<Row>& rows, const config::SongDifficulty& difficulty) {
  for (const Row& row : rows)
    if (row.Difficulty_id == difficulty.id) return &row;
  return nullptr;
}

// Replaces the multipliers by position and keeps the beats of the rows. It is all or nothing: two
// values for three rows change none of them and log a warning. An empty list means that there is
// no override, so it is not reported. The rows must be copies, because they are written here.
template <class Row>
void OverrideMultipliers(std::vector<Ptr<Row>>& rows, const std::vector<float>& multipliers, std::string_view name) {
  if (multipliers.size() == rows.size())
    for (std::size_t i = 0; i < rows.size(); ++i) rows[i]->Multiplier = multipliers[i];
  else if (!multipliers.empty()) Logger::WarnCh("Game", Concat("Beatmap Modifier Override has incorrect sized ", name));
}

void SetThresholds(OrderedMap<ScoreType, float>& thresholds, const List<config::FloatForScoreType>& rows) {
  // if a type occurs twice, the last row is used
  for (const config::FloatForScoreType& row : rows) thresholds[row.ScoreType] = row.Value;
}

template <class Row>
std::string Multipliers(const std::vector<Ptr<Row>>& rows) {
  std::string text;
  for (const Ptr<Row>& row : rows) text += Concat(text.empty() ? "" : ",", row->Multiplier);
  return text;
}

}  // namespace

void BeatmapInstance::SetupWithBeatmap(
    config::BeatmapTemplate* beatmap, config::BeatmapOverrideTemplate* activeOverride,
    const BeatmapInstanceSetup& beatmapSetup) {
  beatmapTemplate = beatmap;
  activeOverrideTemplate = activeOverride;
  setup = beatmapSetup;
  if (beatmap) {
    songTemplate = beatmap->Song();
    songBaseColor = SongExtensions::GetBaseColor(songTemplate.get());
  }
  Setup();
}

void BeatmapInstance::SetupWithSong(config::SongTemplate* song) {
  songTemplate = song;
  // Without a beatmap, Setup stops after emptying the lists, so no notes or multipliers of an
  // earlier beatmap remain.
  beatmapTemplate = nullptr;
  activeOverrideTemplate = nullptr;
  Setup();
}

void BeatmapInstance::Setup() {
  // The lists are filled by appending, so a second setup or a Refresh would double their rows
  // without this.
  numBeatsInHeightMultipliers.clear();
  maxHitTimeOffsetMultipliers.clear();
  starMilestones.clear();
  interactionData.clear();
  visualImpacts.clear();
  // Must come before SetupInteractions, because TestIndexWithinClip compares the notes with this
  // value.
  beatmapEndIndex = logic::CalculateEndInteractionIndex(beatmapTemplate.get());
  if (!beatmapTemplate) return;
  SetupBeatmapModifiers();
  if (const config::BeatmapVariant* variant = Variant()) SetupInteractions(*variant);
}

void BeatmapInstance::SetupBeatmapModifiers() {
  const config::BeatmapVariant* variant = Variant();
  const auto* chart = variant ? variant->InteractionsReference() : nullptr;
  if (chart) {
    // Copied because ApplyOverride writes new multipliers into these rows, which would otherwise
    // change the catalogue.
    for (auto& row : chart->NumBeatsInHeightModifiers) numBeatsInHeightMultipliers.push_back(DeepCopy(row));
    for (auto& row : chart->MaxHitTimeOffsetMultipliers) maxHitTimeOffsetMultipliers.push_back(DeepCopy(row));
  }

  const config::SongDifficulty* difficulty = variant ? variant->Difficulty() : nullptr;
  const auto* gameConfig = beatmapTemplate->Root().GetDb<config::GameConfig>();
  if (gameConfig && gameConfig->TopOfFunnelConfig && !gameConfig->TopOfFunnelConfig->StarMilestones.empty()) {
    auto& all = gameConfig->TopOfFunnelConfig->StarMilestones;
    const auto* mine = difficulty ? ForDifficulty(all, *difficulty) : nullptr;
    // A difficulty without its own entry uses the first one. That entry exists, because an empty
    // list was ruled out above.
    for (config::ScoringStarMilestone& row : (mine ? *mine : all[0]).ScoringStarMilestones) {
      // The milestone row is shared with the catalogue, but its thresholds go into a separate map.
      // An override changes only that map.
      starMilestones.push_back({&row, {}});
      SetThresholds(starMilestones.back().ThresholdModifierForScoreType, row.ThresholdModifier);
    }
  }
  if (starMilestones.empty()) Logger::ErrorCh("Game", kNoStarMilestones, "No star milestone data for difficulty.");

  Logger::LogCh(
      "Game",
      "BeatmapOverrideTemplate:", activeOverrideTemplate ? std::string_view(activeOverrideTemplate->id) : "NULL");
  // A difficulty is only found through a variant, so the variant is not null here. The override
  // must come last, since it replaces values that were filled in above.
  if (activeOverrideTemplate && difficulty) ApplyOverride(*variant, *difficulty);
}

void BeatmapInstance::ApplyOverride(const config::BeatmapVariant& variant, const config::SongDifficulty& difficulty) {
  const config::BeatmapOverrideTemplate& by = *activeOverrideTemplate;
  // Promode selects the Deluxe lists, and any other type selects the Standard ones. In each of the
  // three steps below, a missing row for the difficulty leaves the values of the chart or
  // milestones as they are.
  bool deluxe = variant.BeatmapType == config::BeatmapVariantType::Promode;
  if (auto* row = ForDifficulty(
          deluxe ? by.NumBeatsInHeightModifierOverridesDeluxe : by.NumBeatsInHeightModifierOverridesStandard,
          difficulty))
    OverrideMultipliers(numBeatsInHeightMultipliers, row->NumBeatsInHeightModifiers, "NumBeatsInHeightModifiers");
  if (auto* row = ForDifficulty(
          deluxe ? by.MaxHitTimeOffsetMultiplierOverridesDeluxe : by.MaxHitTimeOffsetMultiplierOverridesStandard,
          difficulty))
    OverrideMultipliers(maxHitTimeOffsetMultipliers, row->MaxHitTimeOffsetMultipliers, "MaxHitTimeOffsetMultipliers");
  if (auto* row = ForDifficulty(
          deluxe ? by.ThresholdModifierOverridesDeluxe : by.ThresholdModifierOverridesStandard, difficulty))
    for (std::size_t star = 0; star < starMilestones.size(); ++star) {
      auto& thresholds = starMilestones[star].ThresholdModifierForScoreType;
      thresholds.clear();  // also if the override has no values for this star
      // With five stars and an override for three, the stars with index 3 and 4 end up with an
      // empty map, so GetTargetOffsetMultiplier returns 1 for them.
      if (star < row->StarMilestones.size()) SetThresholds(thresholds, row->StarMilestones[star].ThresholdModifiers);
    }
}

void BeatmapInstance::SetupInteractions(const config::BeatmapVariant& variant) {
  const auto* chart = variant.InteractionsReference();
  if (!chart) return;
  // Throws before the first note is copied, so a beatmap that is refused leaves no notes behind.
  RequirePossible(chart->InteractionData);
  for (const config::InteractionData& note : chart->InteractionData) {
    Beats beats = BeatsOf(note);
    // Both ends must be inside. If the range ends at beat 64, a hold from 62 to 64.05 is kept, but
    // one from 62 to 65 is dropped as a whole and not shortened.
    if (!TestIndexWithinClip(beats.start, beats.end)) continue;
    Ptr<config::InteractionData> copy = DeepCopy(note);
    // DeepCopy writes and reads the note, but these deprecated fields are never written.
    copy->TapHoldInteractionData = note.TapHoldInteractionData;
    copy->BendyHoldInteractionData = note.BendyHoldInteractionData;
    // Only the direction is removed. The note keeps its type, beats and lane, so a swipe becomes a
    // plain tap, and below a hold that ends in a swipe becomes a plain hold. Switch holds keep
    // their direction.
    if (setup.ConvertSwipesToTaps && copy->InteractionType == InteractionType::Tap && copy->TapInteractionData)
      copy->TapInteractionData->FlickDirection = FlickDirection::None;
    if (setup.ConvertHoldSwipesToHolds && copy->InteractionType == InteractionType::Drag && copy->DragInteractionData)
      copy->DragInteractionData->FlickDirection = FlickDirection::None;
    interactionData.push_back(copy);
  }
  // These point to the rows of the catalogue, unlike the notes, because nothing here changes them.
  for (auto& row : chart->VisualImpacts) visualImpacts.push_back(&row);
}

// Charts that are loaded alone were checked before. Those inside a downloaded database were not.
void BeatmapInstance::RequirePossible(const List<config::InteractionData>& notes) const {
  constexpr float kFastest = 1000, kMostSilentBeats = 1000;
  // Without a song the tempo is 0, which fails the test below, so a chart needs a song to be
  // played.
  const float tempo = songTemplate ? songTemplate->BPM : 0, silence = songTemplate ? songTemplate->SilentBeats : 0;
  std::string fault = logic::FindImpossibleNotes(notes);
  // The conditions are negated as a whole so that NaN is refused too, since every comparison with
  // NaN is false. A later fault replaces an earlier one in the message.
  if (!(tempo >= 1 && tempo <= kFastest)) fault = Concat("It has ", tempo, " beats per minute");
  if (!(std::abs(silence) <= kMostSilentBeats)) fault = Concat("It begins with ", silence, " silent beats");
  if (!fault.empty()) throw Error(Concat("The beatmap '", beatmapTemplate->idLabel, "' cannot be played. ", fault));
}

const config::BeatmapVariant* BeatmapInstance::Variant() const {
  return beatmapTemplate ? beatmapTemplate->BeatmapVariantReference() : nullptr;
}

std::optional<std::uint32_t> BeatmapInstance::Id() const {
  return beatmapTemplate ? std::optional(beatmapTemplate->id) : std::nullopt;
}

// Without a beatmap there is 1 lane, but a beatmap without a variant has 0.
int BeatmapInstance::NumLanes() const {
  if (!beatmapTemplate) return 1;
  const config::BeatmapVariant* variant = Variant();
  return variant ? variant->MaxNumLanes : 0;
}

// The pointer leads into starMilestones, so it must not be kept beyond the next setup.
const BeatmapInstance::StarMilestoneData* BeatmapInstance::StarMilestoneDataForStarIndex(int starIndex) const {
  return starIndex >= 0 && starIndex < static_cast<int>(starMilestones.size()) ? &starMilestones[starIndex] : nullptr;
}

// At 120 beats per minute a beat lasts 60 / 120 = 0.5 seconds. The test of the tempo avoids a
// division by zero.
float BeatmapInstance::BeatIndexToSeconds() const {
  return songTemplate && songTemplate->BPM > 0 ? 60 / songTemplate->BPM : 0;
}
float BeatmapInstance::SecondsToBeatIndex() const { return songTemplate ? songTemplate->BPM / 60 : 0; }

bool BeatmapInstance::TestIndexWithinClip(float index) const {
  return index - BeatmapStartIndex() >= -MaxError && index - beatmapEndIndex <= MaxError;
}

bool BeatmapInstance::TestIndexWithinMusic(float index) const {
  return index * BeatIndexToSeconds() - BeatmapMusicStartTime() >= -MaxError && index - beatmapEndIndex <= MaxError;
}

// Dividing by the length of a beat turns seconds into beats: at 120 beats per minute, second 8 is
// beat 16.
float BeatmapInstance::GetTimeToTravelBetweenVisibleAndPerfectModifier(double songTime) const {
  return beatmapTemplate
             ? GetTimeToTravelBetweenVisibleAndPerfectModifierForBeatIndex(
                   static_cast<float>(songTime / BeatIndexToSeconds()))
             : 1;
}

float BeatmapInstance::GetTimeToTravelBetweenVisibleAndPerfectModifierForBeatIndex(float beatIndex) const {
  return MultiplierAt(beatIndex, numBeatsInHeightMultipliers);
}

// Needs no test for a beatmap, because the list is empty without one and MultiplierAt then returns
// 1.
float BeatmapInstance::GetTapAreaModifier(double songTime) const {
  return MultiplierAt(static_cast<float>(songTime / BeatIndexToSeconds()), maxHitTimeOffsetMultipliers);
}

float BeatmapInstance::GetTargetOffsetMultiplier(ScoreType scoreType, int stageIndex) const {
  const StarMilestoneData* star = StarMilestoneDataForStarIndex(stageIndex);
  const float* modifier = star ? star->ThresholdModifierForScoreType.Find(scoreType) : nullptr;
  return modifier ? *modifier : 1;
}

std::string BeatmapInstance::GetBeatmapOverridableInfo() const {
  std::string text = Concat(
      "NumBeatsInHeightMultipliers:[", Multipliers(numBeatsInHeightMultipliers), "]\n", "MaxHitTimeOffsetMultipliers:[",
      Multipliers(maxHitTimeOffsetMultipliers), "]\n", "StarMilestoneDataForStarIndex:\n");
  for (std::size_t star = 0; star < starMilestones.size(); ++star) {
    std::string thresholds;
    for (auto& [type, value] : starMilestones[star].ThresholdModifierForScoreType) {
      // Rounds to two decimals and prints the digits one by one: 1.05 becomes 105, which gives 1,
      // then 0, then 5. Without the separate tens digit the zero would be lost.
      int hundredths = static_cast<int>(std::round(value * 100));
      thresholds += Concat(thresholds.empty() ? "" : ", ", EnumName(type), "=>", hundredths / 100, ".",
                           hundredths / 10 % 10, hundredths % 10);
    }
    text += Concat("  StarIndex:", star, " [", thresholds.empty() ? "No threshold modifiers" : thresholds, "]\n");
  }
  return text;
}

}  // namespace lumaro
