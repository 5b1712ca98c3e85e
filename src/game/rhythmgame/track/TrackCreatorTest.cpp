/*
 * Lays out tracks for simulated screen sizes and projects their ends back to pixels through the
 * same camera, so that shares of the screen can be compared. The screen size must be told before
 * LayOut or FitCameraToTrack, because the results depend on it.
 */
#include <gtest/gtest.h>

#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "game/rhythmgame/track/TrackGeneratorFactory.h"
#include "game/rhythmgame/track/TrackSplineData.h"
#include "model/config/common.h"

namespace lumaro {

class TrackCreatorTest : public testing::Test {
 protected:
  void SetUp() override {
    song.Bind<config::GameConfig>().FromInstance(game);
    song.Bind<TrackGeneratorFactory>();
    song.Initialize();
    camera = SceneObject::Create("eye")->AddComponent<Camera>();  // at the origin, looking in the direction of z
  }
  Ref<TrackSplineData> LayOut(eTrackCreatorType type) {
    Ref<TrackSplineData> track = New<TrackSplineData>();
    song.Resolve<TrackGeneratorFactory>()->CreateForType(type)->PopulateTrackSplineData(*track, camera);
    return track;
  }
  // Returns the pixel columns of the left and right edges as x and y. The track's width runs along
  // the world's x axis, so half of it is added on each side.
  Vec2 WidthOnScreen(const TrackSplineData& track, float progress) {
    Vec3 middle = track.CalculatePositionAndOrientOnSpline(progress).position, half{track.FullTrackWidth() / 2, 0, 0};
    return {camera->WorldToScreenPoint(middle - half).x, camera->WorldToScreenPoint(middle + half).x};
  }
  DrovikRoot root;
  Ptr<config::GameConfig> game = New<config::GameConfig>(root);
  DiContainer song;
  Ref<Camera> camera;
};

TEST_F(TrackCreatorTest, ATallPhoneIsFilledFromEdgeToEdge) {
  Screen::Tell({.width = 1080, .height = 2340, .insets = {}});
  Ref<TrackSplineData> track = LayOut(eTrackCreatorType::Rondel);
  Vec3 far = track->Spline.Points()[0].position, near = track->Spline.Points()[1].position;
  EXPECT_LT((far - Vec3{0, 9.53f, 25}).Length(), 0.01f);
  EXPECT_LT((near - Vec3{0, -5.31f, 9.19f}).Length(), 0.01f);
  EXPECT_NEAR(track->FullTrackWidth(), 5.33f, 0.01f);
  // The ends are 14.84 apart in height and 15.81 in depth, which gives this length.
  EXPECT_NEAR(track->Spline.TotalLength(), 21.68f, 0.01f);
  // Progress runs down from the top, so a perfect line at 0.15 from the bottom is at 1 - 0.15.
  EXPECT_NEAR(track->SplineProgressOfPerfect, 0.85f, 1e-4f);
  Vec2 top = WidthOnScreen(*track, 0);
  EXPECT_NEAR(top.y - top.x, 0.4f * 1080, 0.5f);
}

TEST_F(TrackCreatorTest, AWideScreenPlaysInItsMiddle) {
  auto row = New<config::ExtensionTemplate>(root);
  row->id = "trackcreatorsettings-minaspectratio";
  row->valueFloat = 1.6f;
  game->Extensions.Add(row);
  Screen::Tell({.width = 1536, .height = 2048, .insets = {}});
  // 2048 / 1536 is below the minimum of 1.6, so the track is laid out as if the screen were 2048 /
  // 1.6 = 1280 wide.
  Vec2 top = WidthOnScreen(*LayOut(eTrackCreatorType::Lumaro), 0);
  EXPECT_NEAR(top.y - top.x, 0.7f * 1280, 0.5f);
  EXPECT_NEAR((top.x + top.y) / 2, 768, 0.5f);
}

TEST_F(TrackCreatorTest, ATrackFillsTheSameShareOfAResizedWindow) {
  Screen::Tell({.width = 1366, .height = 768, .insets = {}});
  // The track is laid out once, and the loop changes only the camera. This test sets no minimum
  // ratio, so the far end covers 0.4 of the full width, such as 216 of 540 pixels.
  const Ref<TrackSplineData> track = LayOut(eTrackCreatorType::Rondel);
  for (const Vec2 window : {Vec2{540, 960}, Vec2{1366, 768}, Vec2{360, 780}}) {
    Screen::Tell({.width = static_cast<int>(window.x), .height = static_cast<int>(window.y), .insets = {}});
    track->TrackCreator->FitCameraToTrack(*track, *camera);
    const Vec2 top = WidthOnScreen(*track, 0);
    EXPECT_NEAR(top.y - top.x, 0.4f * window.x, 0.5f);
    EXPECT_NEAR((top.x + top.y) / 2, window.x / 2, 0.5f);
  }
}

TEST_F(TrackCreatorTest, ANotchMovesTheFarEndDown) {
  Screen::Tell({.width = 1080, .height = 2000, .insets = {0, 0, 0, 100}});
  Ref<TrackSplineData> track = LayOut(eTrackCreatorType::Rondel);
  // The inset of 100 is 0.05 of the height, so the far end drops from 1660 to 1560 pixels.
  EXPECT_NEAR(camera->WorldToScreenPoint(track->Spline.Points()[0].position).y, (0.83f - 0.05f) * 2000, 0.5f);
}

}  // namespace lumaro
