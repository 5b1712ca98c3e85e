/*
 * Checks how lanes, note times and mesh points follow from a small track of two points, and how
 * content text becomes a track shape. The fixture fills the track by hand instead of laying it out
 * for a screen, so the expected numbers come from its width of 6, the perfect line at 0.72 and the
 * travel time of 2 seconds. After a change to the variant, Populate must run again before the
 * lanes are read.
 */
#include <gtest/gtest.h>

#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/track/BendyTrackCreator.h"
#include "game/rhythmgame/track/TrackGeneratorFactory.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "model/config/common.h"

namespace lumaro {

class LanesTest : public testing::Test {
 protected:
  void SetUp() override {
    variant->id = 1;
    beatmap->set_BeatmapVariantReference(variant.get());
    song.Bind<config::GameConfig>().FromInstance(game);
    song.Bind<BeatmapInstance>();
    song.Bind<TrackSplineData>();
    song.Bind<TrackSplineBeatmapData>();
    song.Bind<TrackGeneratorFactory>();
    song.Initialize();
    track = song.Resolve<TrackSplineData>();
    lanes = song.Resolve<TrackSplineBeatmapData>();
    // From the far end to the near end. The length is the root of 10 * 10 + 20 * 20, about 22.36.
    track->Spline.AddPoints(std::array{Vec3{0, 10, 20}, Vec3{0, 0, 0}});
    track->SplineProgressOfPerfect = 0.72f;
    track->SplineProgressOfVisibleEnd = 1;
    track->TimeForInteractionToTravelFromVisibleToPerfect = 2;
    track->SetFullTrackWidth(6);
    track->TrackCreator = song.Resolve<TrackGeneratorFactory>()->CreateForType(eTrackCreatorType::Lumaro);
  }
  void Populate() {
    auto* instance = song.Resolve<BeatmapInstance>();
    instance->SetupWithBeatmap(beatmap.get(), nullptr);
    lanes->PopulateTrackSplineBeatmapData(*track, *instance);
  }
  DrovikRoot root;
  Ptr<config::GameConfig> game = New<config::GameConfig>(root);
  Ptr<config::BeatmapVariant> variant = New<config::BeatmapVariant>(root);
  Ptr<config::BeatmapTemplate> beatmap = New<config::BeatmapTemplate>(root);
  DiContainer song;
  TrackSplineData* track = nullptr;
  TrackSplineBeatmapData* lanes = nullptr;
};

TEST_F(LanesTest, ATouchGoesToTheNearestLane) {
  auto lanesFor = [&](int count) {
    variant->MaxNumLanes = count;
    Populate();
  };
  // One lane is asked for, but three are made, each 2 wide with centres at -2, 0 and 2. So -1.1 is
  // nearer to lane 0, and 50, far off the track, still gives the last lane.
  lanesFor(1);
  EXPECT_EQ(lanes->NumLanes, 3);
  EXPECT_EQ(lanes->GetLaneIndexFromOffset(-1.1f), 0);
  EXPECT_EQ(lanes->GetLaneIndexFromOffset(0.9f), 1);
  EXPECT_EQ(lanes->GetLaneIndexFromOffset(50), 2);
  // Four lanes are 1.5 wide, with centres at -2.25, -0.75, 0.75 and 2.25. The multiplier is the
  // centre as a share of the full width: 2.25 / 6 = 0.375.
  lanesFor(4);
  EXPECT_FLOAT_EQ(lanes->GetTrackWidthMultiplierForLaneCenter(3), 0.375f);
  EXPECT_EQ(lanes->GetLaneIndexFromOffset(0), 1);  // between two lanes, so this returns the left one
  EXPECT_FLOAT_EQ(lanes->GetInteractionPointOnLane(track->CalculatePositionAndOrientOnSpline(0.5f), 0).x, -2.25f);
}

TEST_F(LanesTest, ANoteLeavesTheScreenAtTheSpeedItCame) {
  Populate();
  EXPECT_FLOAT_EQ(lanes->DefaultTimeForBeatBetweenVisibleAndPerfect, 2);
  // The last 0.28 of the track at the speed of 0.72 in 2 seconds: 2 * 0.28 / 0.72.
  EXPECT_NEAR(lanes->DefaultTimeForBeatBetweenPerfectAndBottomOfScreen, 0.7778, 1e-4);
  // A lane is 6 / 3 = 2 wide, and 1.2 is the creator's ratio of height to width.
  float note = 1.4f * 2 * 1.2f;  // world units; the default height is 1.4 times a note
  EXPECT_NEAR(lanes->SplineProgressForOverlayStart - lanes->SplineProgressForOverlayEnd,
              note / track->Spline.TotalLength(), 1e-6);
}

TEST_F(LanesTest, MeshesHaveMorePointsWhereTheTrackIsFarAway) {
  auto all = track->GetPointsBestToVisuallyRepresentTrack(20);
  ASSERT_EQ(all.size(), 21u);
  // Progress is the square of the even step: (1 / 20) * (1 / 20) = 0.0025.
  EXPECT_FLOAT_EQ(all[1].progress, 0.0025f);
  EXPECT_FLOAT_EQ(all[20].progress, 1);
  auto lower = track->GetPointsBestToVisuallyRepresentTrack(32, 0.4f, 1);
  ASSERT_EQ(lower.size(), 20u);
  EXPECT_NEAR(lower[0].progress, 0.4144, 1e-4);
}

TEST_F(LanesTest, ContentNamesTheShapeOfTheTrack) {
  auto name = [&](const char* id, const char* shape) {
    auto row = New<config::ExtensionTemplate>(root);
    row->id = id;
    row->valueString = shape;
    game->Extensions.Add(row);
  };
  auto choose = [&] { return TrackGeneratorFactory::GetTrackCreatorTypeForBeatmap(beatmap.get(), game.get()); };
  EXPECT_EQ(choose(), eTrackCreatorType::Lumaro);
  name("trackcreator-regular", "RondelWider");
  EXPECT_EQ(choose(), eTrackCreatorType::RondelWider);
  EXPECT_EQ(TrackGeneratorFactory::GetTrackCreatorTypeForBeatmap(beatmap.get(), nullptr), eTrackCreatorType::Lumaro);
  // The regular row stays in the content, so a promode beatmap that fell back to it would give
  // RondelWider below.
  variant->BeatmapType = config::BeatmapVariantType::Promode;
  name("trackcreator-promode", "rondel");  // an unknown name, because the correct one starts with a capital letter
  EXPECT_EQ(choose(), eTrackCreatorType::Lumaro);
}

}  // namespace lumaro
