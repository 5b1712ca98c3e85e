#include <gtest/gtest.h>

#include "engine/assets/Resources.h"
#include "engine/assets/SceneManager.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Screen.h"
#include "game/app/contexts/DiEngineExtensions.h"
#include "game/componentlibrary/song/RhythmGameTrackMeshElement.h"
#include "game/rhythmgame/surroundings/TrackEqualizer.h"
#include "game/rhythmgame/surroundings/TrackSideFlames.h"
#include "game/rhythmgame/surroundings/TrackSplinePositioner.h"
#include "game/rhythmgame/visuals/testing/SeenSong.h"

namespace lumaro {

class SurroundingsTest : public testing::Test {
 protected:
  void SetUp() override {
    Screen::Tell({.width = 1080, .height = 2340, .insets = {}});
    song->AddChart("8 1 tap 0 -");
    song->hasSurroundings = true;
    TaskHandle start = StartAsync(song->Start());
    for (int frame = 0; frame < 100 && !song->ready; ++frame) FrameLoop::Tick(1 / 60.0f);
    ASSERT_TRUE(song->ready);
  }
  void TearDown() override {
    song->End();
    FrameLoop::Tick(0);
  }
  template <class T>
  Ref<T> Put(const char* what) {
    SceneObject* made = Instantiate(*song->services->Resolve<DiInjector>(), Resources::Load<SceneObject>(what));
    Ref<T> accessory = made->GetComponent<T>();
    accessory->Initialise();
    for (Component* component : made->GetComponentsInChildren<Component>(/*includeInactive=*/true))
      if (auto* listener = As<IRhythmGameDataChangeListener>(component))
        song->services->Resolve<RhythmGameDataChangeNotifier>()->NotifyImmediately(listener);
    return accessory;
  }
  Ref<SeenSong> song = New<SeenSong>(PapersNamed("reef"));
};

TEST_F(SurroundingsTest, BarsBesideTheTrackAreAsLongAsTheMusicIsLoud) {
  Ref<TrackEqualizer> equaliser = Put<TrackEqualizer>("Managed/song_equaliser");
  Ref<MeshRenderer> bars = equaliser->Owner()->GetComponentInChildren<MeshRenderer>();
  const Mesh& mesh = *bars->GetComponent<MeshHolder>()->SharedMesh();
  ASSERT_EQ(mesh.Vertices().size(), 90u * 16);
  std::vector<float> loud(32);
  loud[31] = 1;
  equaliser->Thread_EqDataUpdated(loud);
  equaliser->MusicEQChanged(loud);
  auto length = [&](int place) { return (mesh.Vertices()[place * 16 + 3] - mesh.Vertices()[place * 16]).Length(); };
  const float lane = song->services->Resolve<TrackSplineBeatmapData>()->LaneWidth;
  EXPECT_NEAR(length(31), lane * 0.6f, 1e-3f);
  EXPECT_NEAR(length(32), length(31), 1e-3f) << "they run up the samples and down again";
  EXPECT_LT(length(30), lane * 0.1f);
  EXPECT_GT(length(30), 0) << "silence leaves their ends";

  // The bars take 0.5 s to reach their new length and colour.
  song->ShowStreak(3);
  FrameLoop::Tick(0.25f);
  EXPECT_NEAR(equaliser->FractionOfTrackForEqualizer(), (0.55f + 0.9f) / 2, 0.01f);
  FrameLoop::Tick(0.3f);
  EXPECT_NEAR(equaliser->FractionOfTrackForEqualizer(), 0.9f, 1e-4f);
  FrameLoop::Tick(0.01f);
  EXPECT_EQ(mesh.Colors()[0], Rgb(0xffc85a)) << "the colour of the lamps";
}

TEST_F(SurroundingsTest, FlamesClimbAlongTheTrack) {
  Ref<TrackSideFlames> fire = Put<TrackSideFlames>("Managed/song_fire");
  const Ref<TrackSplineData> track = song->services->Resolve<TrackSplineData>();
  // Returns the current position of the flames' far end.
  auto farEnd = [&] {
    auto* flames = fire->Owner()->GetComponentInChildren<TrackFlameMesh>();
    const Vec3 start = flames->GetComponent<MeshHolder>()->SharedMesh()->Vertices()[0];
    return track->Spline.GetClosestProgressToPosition(flames->Placement()->LocalToWorld().Point(start));
  };
  EXPECT_NEAR(farEnd(), 0.8f, 0.02f);
  song->ShowStreak(3);
  for (int i = 0; i < 10; ++i) FrameLoop::Tick(0.05f);
  EXPECT_NEAR(farEnd(), 0.1f, 0.02f);
}

TEST_F(SurroundingsTest, FlakesDriftBesideHalfOfTheTrack) {
  const auto* track = song->services->Resolve<TrackSplineData>();
  const auto placeAt = [track](float progress) { return track->CalculatePositionAndOrientOnSpline(progress).position; };
  const float half = (placeAt(0.3f) - placeAt(0.8f)).Length();
  const std::vector<TrackSplinePositionerScalingVFX*> sides = FindComponents<TrackSplinePositionerScalingVFX>();
  EXPECT_EQ(sides.size(), 2u);
  for (const auto* side : sides) {
    const auto* flakes = side->Owner()->GetComponentInChildren<ParticleSystem>();
    EXPECT_NEAR(flakes->shapeScale.z * side->Placement()->LocalScale().z, half, half / 100);
  }
}

TEST_F(SurroundingsTest, ADecorationIsAsLongAndWideAsItsStretchOfTheTrack) {
  const Ref<Mesh> sheet = Mesh::Create("Sheet");
  sheet->SetVertices(std::array{Vec3{-1, 0, -1}, Vec3{0.25f, 0, 1}, Vec3{1, 0, 1}});
  sheet->RecalculateBounds();
  SceneObject* object = SceneObject::Create("Decoration");
  auto* decoration = object->AddComponent<RhythmGameTrackMeshElement>();
  object->GetComponent<MeshHolder>()->SetSharedMesh(sheet);
  song->services->Inject(*decoration);
  const auto* track = song->services->Resolve<TrackSplineData>();
  const Vec3 nearEnd = track->CalculatePositionAndOrientOnSpline(1).position;
  const Vec3 length = track->CalculatePositionAndOrientOnSpline(0).position - nearEnd;
  const auto* lanes = song->services->Resolve<TrackSplineBeatmapData>();
  for (bool lengthOnly : {false, true}) {
    if (lengthOnly) decoration->SetupLengthOnly(0.4f, 0.6f);
    else decoration->SetupWithCenterPointAndLength(0.5f, 0.2f);
    auto at = [&](Vec3 corner) { return decoration->Placement()->LocalToWorld().Point(corner); };
    EXPECT_LT((at({}) - nearEnd - length * 0.4f).Length(), 1e-3f);
    EXPECT_NEAR((at({1, 0, 0}) - at({-1, 0, 0})).Length(), length.Length() * 0.2f, 1e-3f);
    EXPECT_NEAR((at({0, 0, 1}) - at({0, 0, -1})).Length(), lanes->LaneWidth * lanes->NumLanes, 1e-3f);
  }

  const Ref<Mesh> faded = decoration->CreateMeshForFade(0.5f, 0.25f, /*fadeOnly=*/true);
  const float alphas[] = {1, 0.5f, 0};
  for (int vertex = 0; vertex < 3; ++vertex) EXPECT_FLOAT_EQ(faded->Colors()[vertex].a, alphas[vertex]) << vertex;
  const Ref<Mesh> shortened = decoration->CreateMeshForFade(0.25f, 0.5f, /*fadeOnly=*/false);
  const float places[] = {-1, -0.5f, 0};
  for (int vertex = 0; vertex < 3; ++vertex) EXPECT_FLOAT_EQ(shortened->Vertices()[vertex].x, places[vertex]) << vertex;
  EXPECT_EQ(shortened->Colors()[2], (Color{0, 0, 0, 0}));
}

}  // namespace lumaro
