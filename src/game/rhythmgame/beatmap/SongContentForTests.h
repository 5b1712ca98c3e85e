/*
 * Builds a small catalogue in memory, with one song, one beatmap and the settings for scoring. The
 * constructor writes the settings, links the song, variant and chart to the beatmap, and then
 * starts the note creator on that beatmap. Notes and AddStar therefore write into the same chart
 * that the public field shows. The rows belong to one root, which is a member, so the object must
 * outlive whatever still reads them.
 */
#pragma once
// The content of a song for tests: the settings by which notes are judged, and a song with 120 beats per minute. Tests
// write its notes, and may change everything else before they bind it:
//   Notes().AddTap(/*lane=*/2, /*beat=*/8).AddHold(/*lane=*/1, /*startBeat=*/10, /*endBeat=*/12);
#include "game/rhythmgame/beatmap/TemporaryBeatmapCreator.h"
#include "logic/song/GameSetup.h"
#include "model/beatmapsconfig.h"
#include "model/config/common.h"
#include "model/config/features.h"
#include "model/config/flags.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/notes.h"
#include "model/config/scoring.h"
#include "model/config/songs.h"

namespace lumaro {

class SongContentForTests {
 public:
  static constexpr float kBeat = 0.5f;  // seconds

  SongContentForTests() {
    WriteSettings();
    WriteSong();
  }

  TemporaryBeatmapCreator& Notes() { return *creator; }
  // Stars are appended in the order of the calls, while the creator sorts the notes by their first
  // beat.
  void AddStar(float beat) {
    auto star = New<config::BeatmapStar>(root);
    star->BeatIndex = beat;
    chart->Stars.Add(star);
  }
  // Takes the setter of a flag and calls it with the group that WriteSettings fills. FeatureFlags
  // must exist by then.
  void Enable(void (config::FeatureFlagsConfig::*flag)(config::FeatureFlagGroup*)) {
    ((*game->FeatureFlags).*flag)(everywhere.get());
  }

  // Must stay the first member. Members are initialised in the order of their declaration, and the
  // rows below are created in this root.
  DrovikRoot root;
  Ptr<config::GameConfig> game = New<config::GameConfig>(root);
  Ptr<config::SongTemplate> music = New<config::SongTemplate>(root);
  Ptr<config::BeatmapTemplate> beatmap = New<config::BeatmapTemplate>(root);
  Ptr<beatmapsconfig::BeatmapInteractionsTemplate> chart = New<beatmapsconfig::BeatmapInteractionsTemplate>(root);
  Ref<logic::GameSetup> setup = New<logic::GameSetup>();

 private:
  // Matches the values to the score types by position, so {100, 80, 50, 25} gives 100 to APLUS and
  // 25 to C. There are four types, so a list may have at most four values, but it may have fewer.
  template <class Row, class Value>
  void PerScoreType(List<Row>& rows, std::initializer_list<Value> values) {  // from the best to the worst score type
    constexpr ScoreType kTypes[] = {ScoreType::APLUS, ScoreType::A, ScoreType::B, ScoreType::C};
    for (std::size_t i = 0; i < values.size(); ++i) {
      auto row = New<Row>(root);
      row->ScoreType = kTypes[i];
      row->Value = values.begin()[i];
      rows.Add(row);
    }
  }

  void WriteSettings() {
    game->TopOfFunnelConfig = New<config::TopOfFunnelConfigTemplate>(root);
    config::TopOfFunnelConfigTemplate& settings = *game->TopOfFunnelConfig;
    settings.HitAreaDefaultTime = 0.3f;
    settings.DefaultScoreTypesForGame = {ScoreType::APLUS, ScoreType::A, ScoreType::B, ScoreType::C};
    // The fractions rise from the best score type to the worst and reach 1 at C.
    PerScoreType(settings.DefaultTargetAreaFractionForScores, {0.25f, 0.5f, 0.75f, 1.f});
    PerScoreType(settings.FlickTargetAreaFractionForScores, {0.4f, 0.65f, 0.85f, 1.f});
    PerScoreType(settings.ScoreForScores, {100, 80, 50, 25});
    PerScoreType(settings.ScoreForSwitchholdIntermediateScores, {10, 8, 5, 2});
    PerScoreType(settings.SwitchHoldScoreInteractionDistanceMultipliersStraight, {0.5f, 1.f, 1.5f, 2.f});
    PerScoreType(settings.SwitchHoldScoreInteractionDistanceMultipliersLaneChange, {0.75f, 1.25f, 1.75f, 2.5f});
    settings.ScoreForHoldIntermediateBeat = 10;
    // C is left out here, although it is one of the default score types above.
    settings.ScoreTypesForStreak = {ScoreType::APLUS, ScoreType::A, ScoreType::B};
    settings.timingsSecsForTooEarly = 0.1f;
    settings.StreakShieldTime = 1;
    settings.DefaultHoldScoringBeatType = settings.DefaultHoldHapticBeatType =
        config::BeatTimeFrequencyType::EveryFullBeat;
    settings.FlickSettings = New<config::FlickSettings>(root);
    settings.FlickSettings->VerticalAndHorizontalThresholdAngle = 60;
    settings.FlickSettings->DiagonalThresholdAngle = 45;
    auto streaks = New<config::ScoringStreakMilestoneForDifficulty>(root);
    // The first element names its type so that the second can be a plain list. A streak of 3 gets
    // the multiplier 2, and a streak of 6 gets 3.
    for (auto [count, multiplier] : {std::pair(3, 2.f), {6, 3.f}}) {
      auto row = New<config::ScoringStreakMilestone>(root);
      row->StreakCount = count;
      row->ScoreMultiplier = multiplier;
      streaks->ScoringStreakMilestones.Add(row);
    }
    settings.StreakMilestones.Add(streaks);
    // Neither this entry nor the variant of the song is given a difficulty. BeatmapInstance then
    // falls back to the first entry in the list, which is this one.
    auto stars = New<config::ScoringStarMilestoneForDifficulty>(root);
    stars->ScoringStarMilestones.Add(New<config::ScoringStarMilestone>(root));
    // The only star, at a score of 1000. It has no threshold modifiers, so its target offset
    // multiplier is 1.
    stars->ScoringStarMilestones[0].Score = 1000;
    settings.StarMilestones.Add(stars);

    game->Gameplay = New<config::Gameplay>(root);
    game->Gameplay->softFailEnabled = true;
    game->Gameplay->RewindTimeWhenResuming = 1;
    game->Config = New<config::Config>(root);
    everywhere->id = "on";
    // The filter is added without setting any condition on it.
    everywhere->matches.Add(New<config::DeviceFilter>(root));
    game->FeatureFlagGroups.Add(everywhere);
    game->FeatureFlags = New<config::FeatureFlagsConfig>(root);
    // Has to follow the creation of FeatureFlags, which Enable dereferences.
    Enable(&config::FeatureFlagsConfig::set_SwitchHoldInteractionEnabled);
  }

  void WriteSong() {
    auto variant = New<config::BeatmapVariant>(root);
    music->id = variant->id = beatmap->id = chart->id = 1;
    // 60 / 0.5 gives 120 beats per minute. Tests can multiply a beat by kBeat to get its time, so
    // beat 8 is at 4 seconds.
    music->BPM = 60 / kBeat;
    variant->MaxNumLanes = 3;
    variant->set_InteractionsReference(chart.get());
    beatmap->set_Song(music.get());
    beatmap->set_BeatmapVariantReference(variant.get());
    setup->BeatMap = beatmap;
    // Comes last, because it reads the variant and its chart through the beatmap. As the chart is
    // already linked, Begin empties that one and does not create another.
    creator->Begin(*beatmap);
  }

  Ptr<config::FeatureFlagGroup> everywhere = New<config::FeatureFlagGroup>(root);
  Ref<TemporaryBeatmapCreator> creator = New<TemporaryBeatmapCreator>();
};

}  // namespace lumaro
