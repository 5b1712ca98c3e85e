#include <gtest/gtest.h>

#include "engine/app/FrameLoop.h"
#include "engine/app/Screen.h"
#include "engine/render/Mesh.h"
#include "game/rhythmgame/play/RhythmGameAsset.h"
#include "game/rhythmgame/visuals/SeenSong.h"
#include "game/rhythmgame/visuals/notes/InteractionVisual3DBendy.h"
#include "game/rhythmgame/visuals/track/TrackControllerViewLanesFeedback.h"

namespace lumaro {

class SeenSongTest : public testing::Test {
 protected:
  void SetUp() override { Screen::Tell({.width = 1080, .height = 2340, .insets = {}}); }
  void TearDown() override {
    song->End();
    FrameLoop::Tick(0);
  }
  void Start(const std::string& chart) {
    song->AddChart(chart);
    TaskHandle start = StartAsync(song->Start());
    for (int frame = 0; frame < 100 && !song->ready; ++frame) FrameLoop::Tick(1 / 60.0f);
    ASSERT_TRUE(song->ready);
    camera = song->services->Resolve<RhythmGameAsset>()->InteractionCamera();
  }
  void PlayUntil(double songTime) {
    while (song->songTime < songTime - 1e-9) song->PlayFrame(std::min(1 / 60.0, songTime - song->songTime));
  }
  InteractionVisual* VisualOf(int note) { return song->Note(note).Visual(); }
  // Between 0 at the far end and 1 below the screen; notes are due at 0.85.
  float ProgressOf(int note) { return song->services->Resolve<TrackSplineData>()->Spline.GetClosestProgressToPosition(VisualOf(note)->Placement()->Position()); }
  float LengthOf(int note) {  // world units
    const Mesh& body = *VisualOf(note)->Owner()->Transform()->Child(0)->GetComponent<MeshHolder>()->SharedMesh();
    return body.Box().center.z + body.Box().extents.z;
  }
  Ref<SeenSong> song = New<SeenSong>(PapersNamed("lagoon"));
  Ref<Camera> camera;
};

TEST_F(SeenSongTest, ATileIsOnThePerfectLineWhenItIsDueAndFadesWhereItWasHit) {
  Start("8 2 tap 0 -\n10 1 tap 0 -");
  PlayUntil(3);
  EXPECT_NEAR(ProgressOf(0), 0.85f / 2, 1e-4f) << "it travels for two seconds";
  song->fingersPlay = false;
  PlayUntil(3.96);
  song->Touch(song->Note(0));
  const float caught = ProgressOf(0);
  PlayUntil(4.2);
  EXPECT_FLOAT_EQ(ProgressOf(0), caught);
  PlayUntil(4.3);
  EXPECT_EQ(VisualOf(0), nullptr);
  EXPECT_NE(VisualOf(1), nullptr);
}

TEST_F(SeenSongTest, AHoldIsDrawnInByTheFinger) {
  Start("8 2 hold 4 -\n14 1 hold 3 up");
  PlayUntil(3.9);
  const float whole = LengthOf(0);
  PlayUntil(5);
  EXPECT_NEAR(ProgressOf(0), 0.85f, 0.01f);
  EXPECT_NEAR(LengthOf(0), whole / 2, whole * 0.01f);
  PlayUntil(5.99);
  EXPECT_GT(LengthOf(0), 1) << "its end piece stays whole";
  PlayUntil(6.4);
  EXPECT_EQ(VisualOf(0), nullptr);
  PlayUntil(8.6);
  EXPECT_NE(VisualOf(1), nullptr) << "its flick flies off";
  PlayUntil(8.9);
  EXPECT_EQ(VisualOf(1), nullptr);
}

// The cuts across a ribbon, from its start to its end: x across the track from the note's first lane, y along it.
static std::vector<Vec2> MiddlesOf(const InteractionVisual& ribbon) {
  PropertyBlock values;
  ribbon.Owner()->GetComponentInChildren<MeshRenderer>()->GetPropertyBlock(values);
  const std::vector<Vec4>& sections = values.List(Property("_Vectors"));
  std::vector<Vec2> middles;
  for (std::size_t i = 0; i + 2 < sections.size(); i += 3) {
    const Vec4 start = sections[i + 1], end = sections[i + 2];
    if (i > 0) EXPECT_EQ(start, sections[i - 1]) << "it has no holes";
    middles.push_back({(end.x + end.z) / 2, (end.y + end.w) / 2});
  }
  return middles;
}

TEST_F(SeenSongTest, ARibbonWindsFromLaneToLane) {
  Start("8 1 switch 4 - 1:1 2:3 4:3");
  PlayUntil(3.9);
  const float lane = song->services->Resolve<TrackSplineBeatmapData>()->LaneWidth;
  std::vector<Vec2> middles = MiddlesOf(*VisualOf(0));
  ASSERT_EQ(middles.size(), 52u);
  EXPECT_NEAR(middles.front().x, 0, 1e-3f);
  EXPECT_NEAR(middles.back().x, 2 * lane, 1e-3f);
  const float end = middles.back().y;
  PlayUntil(5.9);
  EXPECT_GE(MiddlesOf(*VisualOf(0)).back().y, end) << "a finger takes nothing from its end";
  PlayUntil(6.4);
  EXPECT_EQ(VisualOf(0), nullptr);
}

TEST_F(SeenSongTest, OnSlowDevicesARibbonIsLaidBeforeTheSong) {
  song->deviceSettings->DebugSettings_OverrideShowSwitchHoldBasicVisuals.SetValue(true);
  Start("8 1 switch 4 up 1:1 2:3 4:3");
  PlayUntil(3.9);
  const float lane = song->services->Resolve<TrackSplineBeatmapData>()->LaneWidth;
  const Bounds box = VisualOf(0)->Owner()->GetComponentInChildren<MeshHolder>()->SharedMesh()->Box();
  EXPECT_NEAR(box.extents.x * 2, 2.9f * lane, 0.05f * lane);
  song->services->Resolve<IInteractionVisualFactory>()->UpdateVisualChangesForInteractions(song->notes->Interactions());
  EXPECT_EQ(VisualOf(0)->Owner()->GetComponentInChildren<MeshHolder>(/*includeInactive=*/true)->SharedMesh()->Box().extents, box.extents) << "and again for a new path";
  PlayUntil(6.5);
  EXPECT_EQ(VisualOf(0), nullptr) << "its flick has flown off";
}

TEST_F(SeenSongTest, ALostNoteGoesAndIsThereAgainAfterARewind) {
  Start("8 2 flick 0 left\n9 1 tap 0 -");
  song->fingersPlay = false;
  PlayUntil(4.1);
  InteractionVisual* tile = VisualOf(0);
  song->Note(0).InteractionHasSoftFailed(song->songTime);
  PlayUntil(4.45);
  EXPECT_FALSE(song->Note(0).HasVisual());
  song->songTime = 3;
  for (auto& note : song->notes->Interactions()) note->Reset();
  song->PlayFrame(0.01);
  EXPECT_EQ(VisualOf(0), tile) << "made before the song, for this note";
}

TEST_F(SeenSongTest, AFingerIsOnTheLaneThatItSees) {
  Start("8 2 tap 0 -");
  auto* lanes = song->services->Resolve<TrackSplineBeatmapData>();
  auto* track = song->services->Resolve<TrackSplineData>();
  const TrackSpline::TrackSplinePoint perfect = track->CalculatePositionAndOrientOnSpline(track->SplineProgressOfPerfect);
  for (int lane = 0; lane < 3; ++lane) {
    TrackTouchResults touch = song->track->GetTouchOnTrack(camera->WorldToScreenPoint(lanes->GetInteractionPointOnLane(perfect, lane)));
    ASSERT_TRUE(touch.OnTrack);
    EXPECT_EQ(lanes->GetLaneIndexFromOffset(touch.DistanceFromSpline), lane);
    EXPECT_NEAR(touch.SplineProgress, 0.85f, 1e-3f);
  }
  EXPECT_EQ(lanes->GetLaneIndexFromOffset(song->track->GetTouchOnTrack({2, 700, 0}).DistanceFromSpline), 0) << "beside the track counts";
  EXPECT_FALSE(song->track->GetTouchOnTrack({540, 2300, 0}).OnTrack) << "the sky does not";
}

// Shown strips, by lane; the last two move with fingers.
TEST_F(SeenSongTest, LanesLightUpUnderFingers) {
  Start("8 2 tap 0 -");
  IRhythmGameLanesFeedback& lanes = *song->track->LanesFeedback();
  auto lit = [&] {
    std::string all;
    for (auto* light : song->track->LanesFeedback() ? camera->Owner()->Scene()->RootObjects() : std::vector<SceneObject*>())
      for (auto* each : light->GetComponentsInChildren<TrackControllerViewLaneFeedback>()) all += each->ShowingHighlight() ? '*' : '.';
    return all;
  };
  const Color any;
  lanes.StartLaneHighlight(7, 0, 1, any);
  EXPECT_EQ(lit(), "*.......");
  lanes.StartLaneHighlight(7, 2, 2, any);  // the first one fades
  song->track->Tick(2.2);
  EXPECT_EQ(lit(), "....*...");
  lanes.HighlightDynamicLane(8, 0, 2.2, any);
  lanes.HighlightDynamicLane(9, 0, 2.2, any);
  lanes.HighlightDynamicLane(10, 0, 2.2, any);
  EXPECT_EQ(lit(), "....*.**") << "there are only two that move";
  for (int finger : {7, 8, 9}) lanes.StopHighlight(finger, 3);
  song->track->Tick(3.5);
  EXPECT_EQ(lit(), "........");
}

}  // namespace lumaro
