#include <gtest/gtest.h>

#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/beatmaps/BeatmapUtils.h"
#include "model/beatmapsconfig.h"
#include "model/config/beatmaps.h"
#include "model/config/scoring.h"

namespace lumaro::logic {
namespace {

Ptr<InteractionData> Hold(float start, float end) {
  auto note = New<InteractionData>();
  note->InteractionType = config::InteractionType::Drag;
  note->DragInteractionData = New<config::DragInteractionData>();
  for (float beat : {start, end}) {
    auto point = New<InteractionPoint>();
    point->BeatOffset = beat;
    note->DragInteractionData->InteractionPoints.Add(point);
  }
  return note;
}

TEST(BeatmapUtils, CountsTheWholeBeatsInsideAHold) {
  EXPECT_EQ(GetNumIntermediateBeats(*Hold(0.5f, 3.5f)), 3);
  EXPECT_EQ(GetNumIntermediateBeats(*Hold(1, 3)), 1);
  EXPECT_EQ(GetNumIntermediateBeats(*Hold(1.2f, 1.8f)), 0);
}

TEST(BeatmapUtils, FindsTheExtentOfNotesInAnyOrder) {
  Interactions notes;
  EXPECT_EQ(GetFirstInteractionOffset(notes), std::numeric_limits<float>::max());
  EXPECT_EQ(GetLastInteractionOffset(notes), 0);
  notes.Add(Hold(4, 9.25f));
  notes.Add(Hold(1.5f, 2));
  EXPECT_EQ(GetFirstInteractionOffset(notes), 1.5f);
  EXPECT_EQ(GetLastInteractionOffset(notes), 9.25f);
  EXPECT_EQ(GetLengthInBeats(notes), 10);
  EXPECT_EQ(GetLogString(&notes[0]), "hold");
}

TEST(BeatmapUtils, RefusesNotesThatNoSongCanHave) {
  const float nowhere = std::numeric_limits<float>::quiet_NaN();
  const struct {
    int notes;
    float start, end;
    bool isPossible;
  } cases[] = {{3000, 2500, 2508, true}, {1, 0, 20e6f, false}, {1, -1e30f, 4, false},     {1, nowhere, 4, false},
               {1, 4, nowhere, false},   {50, 0, 9999, false}, {200'000, 100, 100, false}};
  for (const auto& c : cases) {
    Interactions notes;
    for (int count = 0; count < c.notes; ++count) notes.Add(Hold(c.start, c.end));
    const std::string fault = FindImpossibleNotes(notes);
    EXPECT_EQ(fault.empty(), c.isPossible) << c.notes << " from " << c.start << " to " << c.end << ": " << fault;
  }
}

Ptr<InteractionData> Tap(int lane, FlickDirection flick) {
  auto note = New<InteractionData>();
  note->InteractionType = config::InteractionType::Tap;
  note->Track = lane;
  note->TapInteractionData = New<config::TapInteractionData>();
  note->TapInteractionData->FlickDirection = flick;
  return note;
}

TEST(InteractionData, IsTaughtByWhatThePlayerDoes) {
  using Kind = TutorialInteractionType;
  auto flickedHold = Hold(1, 2);
  SetFlickDirection(*flickedHold, FlickDirection::Left);
  auto holdWithoutPoints = Hold(1, 2);
  holdWithoutPoints->DragInteractionData->InteractionPoints.Clear();
  auto switchHold = New<InteractionData>();
  switchHold->InteractionType = config::InteractionType::SwitchHold;
  switchHold->SwitchHoldInteractionData = New<config::SwitchHoldInteractionData>();
  switchHold->SwitchHoldInteractionData->InteractionPoints.Add(New<InteractionPoint>());
  SetFlickDirection(*switchHold, FlickDirection::Left);
  EXPECT_FALSE(HasFlick(*switchHold)) << "only taps and holds take a direction";
  const struct {
    const char* what;
    Ptr<InteractionData> note;
    Kind expected;
  } cases[] = {
      {"a tap", Tap(1, FlickDirection::None), Kind::Tap},
      {"a flicked tap", Tap(1, FlickDirection::Up), Kind::Swipe},
      {"a hold", Hold(1, 2), Kind::Hold},
      {"a flicked hold", flickedHold, Kind::HoldSwipe},
      {"a hold without points", holdWithoutPoints, Kind::None},
      {"a switch-hold", switchHold, Kind::None}};
  for (auto& c : cases) EXPECT_EQ(GetTutorialInteractionType(*c.note), c.expected) << c.what;
}

TEST(InteractionData, IsWithinARangeWithAnyPartOfIt) {
  const auto hold = Hold(4, 9.25f);
  const struct {
    float start, end, offset;
    bool expected;
  } cases[] = {{9, 12, 0, true}, {9.5f, 12, 0, false}, {9.5f, 12, 0.25f, true}, {0, 4, 0, false}, {0, 4, -1, true}};
  for (auto& c : cases)
    EXPECT_EQ(IsWithinBeatRange(*hold, c.start, c.end, c.offset), c.expected)
        << c.start << " to " << c.end << ", offset " << c.offset;
  EXPECT_EQ(GetNumPoints(*hold), 2);
  EXPECT_EQ(GetLane(*Tap(3, FlickDirection::None)), 3);
  EXPECT_EQ(GetLaneIndex(*Tap(3, FlickDirection::None)), 2);
}

// A beatmap with the second of two difficulties.
class BeatmapQueries : public testing::Test {
 protected:
  BeatmapQueries() {
    difficulty->id = 2;
    beatmap->id = 7;
    beatmap->set_BeatmapVariantReference(variant.get());
    variant->set_Difficulty(difficulty.get());
  }
  Ptr<config::SongDifficulty> difficulty = New<config::SongDifficulty>();
  Ptr<BeatmapVariant> variant = New<BeatmapVariant>();
  Ptr<BeatmapTemplate> beatmap = New<BeatmapTemplate>();
};

TEST_F(BeatmapQueries, AnswerAlsoWithoutAChart) {
  EXPECT_EQ(CalculateNumTapLanes(nullptr), 1);
  EXPECT_EQ(CalculateNumTapLanes(variant.get()), 1);
  EXPECT_EQ(CalculateEndInteractionIndex(nullptr), std::numeric_limits<float>::max());
  EXPECT_EQ(CalculateEndInteractionIndex(beatmap.get()), 0);
  EXPECT_EQ(GetMaxNumLanes(nullptr), 0);

  auto chart = New<beatmapsconfig::BeatmapInteractionsTemplate>();
  variant->set_InteractionsReference(chart.get());
  for (int lane : {0, 2, 1}) chart->InteractionData.Add(Tap(lane, FlickDirection::None));
  EXPECT_EQ(CalculateNumTapLanes(variant.get()), 2);
  chart->InteractionData.Add(Hold(4, 9.25f));
  chart->InteractionData.Add(Hold(1.5f, 2));
  EXPECT_EQ(CalculateEndInteractionIndex(beatmap.get()), 2) << "the last one of the list, not the latest";
}

TEST_F(BeatmapQueries, GoByTheDifficulty) {
  auto visuals = New<config::RhythmGameVisualTemplate>();
  for (std::vector<std::uint32_t> difficulties : {std::vector{1u}, std::vector{3u, 2u}, std::vector{2u}}) {
    auto entry = New<config::RhythmGameVisualStreakDataForDifficultyTemplate>();
    entry->difficulties_id = difficulties;
    visuals->streakDataForDifficulties.Add(entry);
  }
  EXPECT_EQ(GetRhythmGameVisualStreakTemplate(beatmap.get(), visuals.get()),
            &visuals->streakDataForDifficulties[1].streakData);
  EXPECT_EQ(GetRhythmGameVisualStreakTemplate(beatmap.get(), nullptr), nullptr);

  config::BeatmapPickerTemplate picker;
  picker.SelectionGroups.Add(New<config::BeatmapPickerSelectionGroupTemplate>());
  picker.SelectionGroups[0].DifficultyModes_id = {1};
  EXPECT_FALSE(CanDifficultyBeSelected(picker, *difficulty));
  picker.SelectionGroups.Add(New<config::BeatmapPickerSelectionGroupTemplate>());
  EXPECT_TRUE(CanDifficultyBeSelected(picker, *difficulty)) << "a group without difficulties takes any";
}

TEST_F(BeatmapQueries, ARemovedBeatmapStaysInTheList) {
  BeatmapUsageData used;
  used.AddBeatmap(beatmap.get());
  used.RemoveBeatmapCache(*beatmap);
  EXPECT_FALSE(used.HasBeatmap(beatmap.get()));
  EXPECT_EQ(used.Beatmaps(), std::vector{beatmap.get()});
}

TEST_F(BeatmapQueries, EachAvailabilityIsItsOwn) {
  using enum config::BeatmapAvailability;
  for (auto availability : {NotAvailable, InCampaign, OutsideCampaign, Tutorial, Calibration, ComingSoon}) {
    beatmap->availability = availability;
    EXPECT_EQ(IsNotAvailable(beatmap.get()), availability == NotAvailable);
    EXPECT_EQ(IsCalibration(beatmap.get()), availability == Calibration);
    EXPECT_EQ(IsOutsideCampaign(beatmap.get()), availability == OutsideCampaign || availability == ComingSoon);
  }
  EXPECT_FALSE(IsNotAvailable(nullptr));
}

}  // namespace
}  // namespace lumaro::logic
