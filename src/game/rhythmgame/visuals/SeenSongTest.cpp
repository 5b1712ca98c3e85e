#include <gtest/gtest.h>

#include <set>

#include "art/RibbonMeshes.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/assets/Resources.h"
#include "engine/assets/SceneManager.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/DrawList.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/Screen.h"
#include "engine/render/Shader.h"
#include "game/app/GameObjectUtils.h"
#include "game/componentlibrary/ComponentLibraryFeature.h"
#include "game/componentlibrary/song/GuitarMaterialElement.h"
#include "game/componentlibrary/song/SplineFollowSprite.h"
#include "game/config/DeveloperSettings.h"
#include "game/rhythmgame/surroundings/SongRehearsal.h"
#include "game/rhythmgame/track/RhythmGameAsset.h"
#include "game/rhythmgame/visuals/StagePapersChangedEvent.h"
#include "game/rhythmgame/visuals/notes/HitBursts.h"
#include "game/rhythmgame/visuals/notes/InteractionBendyDebugVisuals.h"
#include "game/rhythmgame/visuals/notes/InteractionVisual3DBendy.h"
#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineMeshProvider.h"
#include "game/rhythmgame/visuals/testing/SeenSong.h"
#include "game/rhythmgame/visuals/track/TrackAccuracyTargetRhythmGame.h"
#include "game/rhythmgame/visuals/track/TrackBeatLineView.h"
#include "game/rhythmgame/visuals/track/TrackControllerViewLanesFeedback.h"
#include "game/text/SwayText3D.h"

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
  // 0 is the far end and 1 is below the screen. The perfect line is at 0.85.
  float ProgressOf(int note) {
    return song->services->Resolve<TrackSplineData>()->Spline.GetClosestProgressToPosition(
        VisualOf(note)->Placement()->Position());
  }
  float LengthOf(int note) {  // world units
    const Mesh& body = *VisualOf(note)->Owner()->Transform()->Child(1)->GetComponent<MeshHolder>()->SharedMesh();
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

TEST_F(SeenSongTest, AHoldThatWasHeldIsWholeAgainWhenTheSongGoesBack) {
  Start("8 2 hold 4 -");
  PlayUntil(3.9);
  const float whole = LengthOf(0);
  PlayUntil(5);
  song->songTime = 3.5;
  song->Note(0).Reset();
  PlayUntil(3.6);
  EXPECT_NEAR(LengthOf(0), whole, 0.01f);

  PlayUntil(5);
  song->songTime = 3.5;
  song->PlayFrame(0);  // the finger still holds the note
  EXPECT_LT(ProgressOf(0), 0.75f) << "it goes back with the song";
  EXPECT_NEAR(LengthOf(0), whole, 0.01f);
}

TEST_F(SeenSongTest, AHoldThatIsTouchedFarUpTheTrackStaysUnderTheFinger) {
  Start("8 2 hold 4 -");
  song->fingersPlay = false;
  PlayUntil(3.5);
  const float touched = ProgressOf(0), whole = LengthOf(0);
  const float speed = song->Note(0).Info().VisualSizeInformation.TrackSplineDistancePerSecondWorldUnits;
  ASSERT_TRUE(song->Touch(song->Note(0), {0, speed / 2}));
  PlayUntil(4.5);
  EXPECT_NEAR(ProgressOf(0), touched, 0.01f);
  EXPECT_NEAR(LengthOf(0), whole / 2, whole * 0.01f);
}

TEST_F(SeenSongTest, AHoldThatEndsBelowTheLineFadesOutToItsEnd) {
  Start("8 2 hold 4 -");
  song->fingersPlay = false;
  PlayUntil(4.2);
  const float speed = song->Note(0).Info().VisualSizeInformation.TrackSplineDistancePerSecondWorldUnits;
  ASSERT_TRUE(song->Touch(song->Note(0), {0, -0.2f * speed}));
  PlayUntil(6.4);
  EXPECT_NE(VisualOf(0), nullptr) << "it was released 0.2 s ago, and fades for 0.3 s";
  PlayUntil(6.6);
  EXPECT_EQ(VisualOf(0), nullptr);
}

// Returns the centres of the segments of a ribbon from start to end. x is the distance from the note's first lane, and
// y goes along the track.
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

TEST_F(SeenSongTest, ARibbonThatWasHeldIsWholeAgainAfterARewind) {
  Start("8 1 switch 4 - 1:1 2:3 4:3 star");
  PlayUntil(5);
  song->songTime = 3;
  song->Note(0).Reset();
  PlayUntil(3.1);
  for (MeshRenderer* layer :
       VisualOf(0)->Placement()->Child(0)->Owner()->GetComponentsInChildren<MeshRenderer>(/*includeInactive=*/true)) {
    PropertyBlock values;
    layer->GetPropertyBlock(values);
    EXPECT_EQ(values.Get<float>(Property("_FadeEndTime")), SwitchHoldSpline::NotTouched) << layer->Owner()->Name();
  }
}

TEST_F(SeenSongTest, NotesGainEffectsWithTheStreakUnlessTheyAreSwitchedOff) {
  Start("8 2 tap 0 -");
  PlayUntil(3);
  auto shown = [&] {
    for (int frame = 0; frame < 3; ++frame) FrameLoop::Tick(0.1f);
    const auto* sparks = VisualOf(0)->Owner()->GetComponentInChildren<ParticleSystem>();
    const auto* glow = VisualOf(0)->Owner()->GetComponentInChildren<SpriteRenderer>();
    return std::pair(sparks && sparks->IsPlaying(), glow && glow->ActiveAndEnabled());
  };
  EXPECT_EQ(shown(), std::pair(false, false));
  song->ShowStreak(2);
  EXPECT_EQ(shown(), std::pair(true, false));
  song->ShowStreak(3);
  EXPECT_EQ(shown(), std::pair(true, true));
  auto& tweakables = *song->services->Resolve<RhythmGameTweakables>();
  tweakables.DisableTweakableVisuals(RhythmGameTweakables::Tweakable::VFX);
  // Any setting except that for effects, whose changes are not reported.
  tweakables.DisableTweakableVisuals(RhythmGameTweakables::Tweakable::HUD);
  EXPECT_EQ(shown(), std::pair(false, false));
  tweakables.SetTweakableFullyActive(RhythmGameTweakables::Tweakable::VFX);
  tweakables.SetTweakableFullyActive(RhythmGameTweakables::Tweakable::HUD);
  EXPECT_EQ(shown(), std::pair(true, true));
}

TEST_F(SeenSongTest, ASpriteFollowsItsNoteAndIsAsWideAsALane) {
  ComponentLibraryFeature::RegisterTypes();
  Start("8 1 tap 0 -");
  std::vector<TemplateProblem> problems;
  SceneObject* made = Instantiate(*ObjectTemplate::Read(
      R"({"components": [{"type": "SpriteRenderer", "fields": {"sprite": "Disc"}},
      {"type": "SplineFollowSprite", "fields": {"spriteRenderer": "@."}}]})",
      "test", problems));
  song->services->Inject(*made->GetComponent<SplineFollowSprite>());
  PlayUntil(3.5);
  made->GetComponent<SplineFollowSprite>()->UpdateMesh(song->Note(0), song->songTime);
  EXPECT_LT((made->Transform()->Position() - VisualOf(0)->Placement()->Position()).Length(), 1e-2f);
  EXPECT_NEAR(made->GetComponent<SpriteRenderer>()->WorldBounds().extents.x * 2,
              song->services->Resolve<TrackSplineBeatmapData>()->LaneWidth, 1e-3f);
}

TEST_F(SeenSongTest, OnSlowDevicesARibbonIsLaidBeforeTheSong) {
  song->deviceSettings->DebugSettings_OverrideShowSwitchHoldBasicVisuals.SetValue(true);
  Start("8 1 switch 4 up 1:1 2:3 4:3");
  PlayUntil(3.9);
  const float lane = song->services->Resolve<TrackSplineBeatmapData>()->LaneWidth;
  const Bounds box = VisualOf(0)->Owner()->GetComponentInChildren<MeshHolder>()->SharedMesh()->Box();
  EXPECT_NEAR(box.extents.x * 2, 2.9f * lane, 0.05f * lane);
  song->services->Resolve<IInteractionVisualFactory>()->UpdateVisualChangesForInteractions(song->notes->Interactions());
  EXPECT_EQ(
      VisualOf(0)->Owner()->GetComponentInChildren<MeshHolder>(/*includeInactive=*/true)->SharedMesh()->Box().extents,
      box.extents)
      << "and again for a new path";
  PlayUntil(6.5);
  EXPECT_EQ(VisualOf(0), nullptr) << "its flick has flown off";
}

TEST_F(SeenSongTest, TheContentCanNamePiecesOfAnySizeForRibbons) {
  const auto sizeOfRibbon = [this] {
    song->deviceSettings->DebugSettings_OverrideShowSwitchHoldBasicVisuals.SetValue(true);
    Start("8 1 switch 4 - 1:1 2:3 4:3");
    PlayUntil(3.9);
    return VisualOf(0)->Owner()->GetComponentInChildren<MeshHolder>()->SharedMesh()->Box().extents;
  };
  const Vec3 usual = sizeOfRibbon();
  song->End();

  song = New<SeenSong>(PapersNamed("lagoon"));
  for (const RibbonPiece& piece : MakeRibbonPieces()) {
    const Ref<Mesh> mesh = Resources::Load<Mesh>(piece.mesh->Name());
    std::vector<Vec3> vertices(mesh->Vertices().begin(), mesh->Vertices().end());
    for (Vec3& vertex : vertices) vertex = vertex * 10;
    mesh->SetVertices(vertices);
    mesh->RecalculateBounds();
  }
  const auto template_ = New<assets::EngineAsset>(song->root);
  template_->id = "song/notes/RibbonPieces";
  song->game->GameplayAssets->set_RhythmGameMeshProvider(template_.get());
  EXPECT_LT((sizeOfRibbon() - usual).Length(), 1e-3f);
  EXPECT_NE(song->services->Resolve<RhythmGameSplineMeshProvider>(), RhythmGameSplineMeshProvider::OfTheGame().get());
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
  const TrackSpline::TrackSplinePoint perfect =
      track->CalculatePositionAndOrientOnSpline(track->SplineProgressOfPerfect);
  for (int lane = 0; lane < 3; ++lane) {
    TrackTouchResults touch =
        song->track->GetTouchOnTrack(camera->WorldToScreenPoint(lanes->GetInteractionPointOnLane(perfect, lane)));
    ASSERT_TRUE(touch.OnTrack);
    EXPECT_EQ(lanes->GetLaneIndexFromOffset(touch.DistanceFromSpline), lane);
    EXPECT_NEAR(touch.SplineProgress, 0.85f, 1e-3f);
  }
  EXPECT_EQ(lanes->GetLaneIndexFromOffset(song->track->GetTouchOnTrack({2, 700, 0}).DistanceFromSpline), 0)
      << "beside the track counts";
  EXPECT_FALSE(song->track->GetTouchOnTrack({540, 2300, 0}).OnTrack) << "the sky does not";
}

// Returns all combinations of a material and a kind of mesh that a graphics driver has to prepare.
static std::set<std::string> WaysOfDrawing(const Camera& camera) {
  DrawList list;
  list.Begin(&camera);
  for (Renderer* renderer : Renderer::Visible()) renderer->AddTo(list);
  list.Sort();
  std::set<std::string> ways;
  list.InOrder([&](const DrawItem& item) {
    ways.insert(Concat(item.material->Name(), " ", item.mesh->Name().substr(0, 6)));
  });
  return ways;
}

TEST_F(SeenSongTest, NothingIsDrawnForTheFirstTimeDuringASong) {
  Start(
      "8 2 tap 0 -\n9 1 tap 0 - star\n10 3 flick 0 up\n11 2 hold 1 -\n13 1 hold 1 left\n15 1 switch 2 - 1:2 2:2\n18 3 switch 2 up 1:2 2:2");
  const std::set<std::string> before = WaysOfDrawing(*camera);
  std::set<std::string> rehearsed;
  for (TaskHandle rehearsal = StartAsync(song->services->Resolve<SongRehearsal>()->PreWarmShaders()); !rehearsal.Done();
       FrameLoop::Tick(1 / 60.0f))
    rehearsed.merge(WaysOfDrawing(*camera));
  EXPECT_EQ(WaysOfDrawing(*camera), before) << "nothing is left of it";
  EXPECT_TRUE(song->judge->visible.empty());

  std::set<std::string> played;
  while (song->songTime < 11) {
    song->PlayFrame(0.05);
    FrameLoop::Tick(0.05f);
    played.merge(WaysOfDrawing(*camera));
  }
  EXPECT_GT(played.size(), before.size() + 5);
  for (const std::string& way : played) EXPECT_TRUE(rehearsed.contains(way)) << way;
}

TEST_F(SeenSongTest, DevelopersSeeWhereAFingerHits) {
  Start("8 2 tap 0 -\n12 1 hold 2 -");
  auto zoneOf = [&](int note) {
    return VisualOf(note)->Owner()->GetComponentInChildren<InteractionBendyDebugVisuals>();
  };
  PlayUntil(3);
  EXPECT_EQ(zoneOf(0), nullptr);
  song->deviceSettings->DebugSettings_ShowInteractionTapArea.SetValue(true);
  PlayUntil(5);
  ASSERT_NE(zoneOf(1), nullptr);
  const Transform& area = *zoneOf(1)->Placement()->Child(0);
  const float perSecond = song->Note(1).Info().VisualSizeInformation.TrackSplineDistancePerSecondWorldUnits;
  const float half = area.GetComponent<MeshHolder>()->SharedMesh()->Box().extents.z;
  EXPECT_NEAR((area.LocalPosition().z - half) / perSecond, song->Note(1).UnmodifiedHitZoneStartTime() - 6, 1e-3);
  EXPECT_NEAR((area.LocalPosition().z + half) / perSecond, song->Note(1).HitZoneEndTime() - 6, 1e-3);
}

TEST_F(SeenSongTest, ASkinMayWriteIntoThePerfectZone) {
  Start("8 2 tap 0 -");
  TrackAccuracyTargetView* zone = FindComponents<TrackAccuracyTargetView>().at(0);
  const struct {
    const char* kind;
    int color;
    const char* seen;
  } cases[] = {{"None", 0, ""}, {"Tintable", 0x00ff00ff, "Tintable green "}, {"Embossed", 0x00ff00ff, "Embossed "}};
  for (auto& c : cases) {
    auto skin = New<TrackAccuracyTargetView::TrackSkin>();
    skin->perfectTxtColor = c.color;
    TrackSkinExtensions::SetExtensionString(*skin, TrackSkinExtensions::PERFECT_TEXT_TYPE_EXTENSION_KEY, c.kind);
    zone->RefreshSkin(skin);
    std::string seen;
    for (auto* word : zone->Owner()->GetComponentsInChildren<SwayText3D>())
      seen += Concat(
          word->Placement()->Parent()->Owner()->Name(), word->Tint().g == 1 && word->Tint().r == 0 ? " green " : " ");
    EXPECT_EQ(seen, c.seen);
  }
}

TEST_F(SeenSongTest, ThePerfectZoneFollowsAChangeOfTheSong) {
  Start("8 2 tap 0 -");
  auto green = New<config::SongTemplate>(song->root);
  green->BaseColor = green->DarkColor = "00FF00";
  auto instance = New<BeatmapInstance>();
  instance->SetupWithSong(green.get());
  TrackAccuracyTargetRhythmGame* zone = FindComponents<TrackAccuracyTargetRhythmGame>().at(0);
  const auto* ground = FindInChildren(*zone->Owner(), "Ground")->GetComponent<RhythmGameSpriteElement>();
  const Vec3 risen = ground->Placement()->Position();
  zone->SetPerfectZoneIndentLerpValue(0);
  zone->BeatmapInstanceChanged(instance.get());
  EXPECT_EQ(ground->Tint().r, 0);
  EXPECT_EQ(ground->Tint().g, 1);
  EXPECT_LT(ground->Placement()->Position().z, risen.z) << "it waits below the screen";
}

TEST_F(SeenSongTest, InAChorusTheSlotsHaveItsColoursUnlessTheSkinHasOne) {
  song->hasSurroundings = true;
  Start("8 2 tap 0 -");
  auto* zone = FindComponents<TrackAccuracyTargetView>().at(0);
  const auto* ground = FindInChildren(*zone->Owner(), "Ground")->GetComponent<RhythmGameSpriteElement>();
  const auto* rims = FindInChildren(*zone->Owner(), "Bar")->GetComponent<RhythmGameSpriteElement>();
  auto* bus = song->services->Resolve<EventBus>();
  const Color rimsInVerse = rims->Tint();
  bus->Fire(StagePapersChangedEvent{PapersNamed("ember"), /*chorus=*/0});
  const Color ember = ground->Tint();
  EXPECT_EQ(rims->Tint(), rimsInVerse);
  bus->Fire(StagePapersChangedEvent{PapersNamed("lagoon"), /*chorus=*/1});
  EXPECT_GT(ember.r, ground->Tint().r + 0.2f);
  EXPECT_EQ(rims->Tint(), PapersNamed("lagoon")[4]);

  auto skin = New<TrackAccuracyTargetView::TrackSkin>();
  skin->perfectIndentTintColor = 0x00ff00ff;
  skin->StreakConfig.Add(New<config::SongStreakColorTemplate>());
  skin->StreakConfig[0].PerfectBarColor = "00FF00";
  zone->RefreshSkin(skin);
  const Color own = ground->Tint(), ownRims = rims->Tint();
  bus->Fire(StagePapersChangedEvent{PapersNamed("ember"), /*chorus=*/1});
  EXPECT_EQ(ground->Tint(), own);
  EXPECT_EQ(rims->Tint(), ownRims);
}

TEST_F(SeenSongTest, ANoteBurstsInItsLaneWhenItIsCaughtAndWhenItFliesOff) {
  Start(
      "8 1 tap 0 -\n10 2 flick 0 up\n12 3 hold 1 -\n14 1 hold 1 left\n16 2 switch 2 - 1:1 2:1\n20 3 switch 2 up 1:2 2:2");
  const auto lanesThatBurst = [] {
    std::string lanes;
    for (const HitBurst* burst : FindComponents<HitBurst>())
      if (burst->Owner()->GetComponentInChildren<RhythmGameSpriteElement>()) {
        const float side = burst->Placement()->Position().x;
        lanes += side < -0.5f ? '1' : side > 0.5f ? '3' : '2';
      }
    return lanes;
  };
  const struct {
    double songTime;
    const char *lanes, *what;
  } moments[] = {
      {4, "1", "a tile"},          {5, "2", "a flick"},
      {6, "3", "a hold"},          {6.5, "", "its end"},
      {7, "1", "another hold"},    {7.5, "1", "the flick at its end"},
      {8, "2", "a ribbon"},        {9, "", "its end"},
      {10, "3", "another ribbon"}, {11, "2", "the flick at its end, in another lane"}};
  for (const auto& moment : moments) {
    PlayUntil(moment.songTime - 0.1);
    for (HitBurst* burst : FindComponents<HitBurst>()) burst->Clear();
    PlayUntil(moment.songTime + 0.1);
    EXPECT_EQ(lanesThatBurst(), moment.lanes) << moment.what;
  }
}

TEST_F(SeenSongTest, AHitHasNoRingsAndFlakesIfThePlayerWantsFewerEffects) {
  const auto partsOfAHit = [this] {
    Start("8 1 tap 0 -");
    PlayUntil(4.1);
    std::size_t parts = 0;
    for (const HitBurst* burst : FindComponents<HitBurst>())
      parts += burst->Owner()->GetComponentsInChildren<Renderer>().size();
    return parts;
  };
  EXPECT_EQ(partsOfAHit(), 5u);
  song->End();
  song = New<SeenSong>(PapersNamed("lagoon"));
  song->deviceSettings->Tweakable_VFX.SetValue(TweakState::VISUALS_DISABLED);
  EXPECT_EQ(partsOfAHit(), 2u);
}

TEST_F(SeenSongTest, BeatLinesComeDownAndStandWhereTheyStoodAfterARewind) {
  Start("8 1 tap 0 -\n60 1 tap 0 -");
  const auto lines = [] {  // how far they have come, in hundredths of a unit
    std::vector<int> places;
    for (const RhythmGameSpriteElement* line :
         FindComponents<TrackBeatLineView>().at(0)->Owner()->GetComponentsInChildren<RhythmGameSpriteElement>())
      places.push_back(static_cast<int>(line->Placement()->Position().z * 100));
    SortStable(places, std::compare_three_way());
    return places;
  };
  PlayUntil(6);
  const std::vector<int> before = lines();
  EXPECT_GT(before.size(), 1u);
  PlayUntil(6.5);
  EXPECT_NE(lines(), before);
  song->songTime = 5;
  PlayUntil(6);
  EXPECT_EQ(lines(), before);
}

TEST_F(SeenSongTest, ADecorationTakesTheSongsMaterials) {
  ComponentLibraryFeature::RegisterTypes();
  Start("8 2 tap 0 -");
  std::vector<TemplateProblem> problems;
  SceneObject* original = ObjectTemplate::Read(
      R"({"components": [{"type": "MeshRenderer"},
      {"type": "GuitarMaterialElement", "fields": {"materialType": "InteractionArrowHaze"}}]})",
      "test", problems);
  ASSERT_TRUE(problems.empty()) << problems[0].message;
  auto* decoration = Instantiate(*original)->GetComponent<GuitarMaterialElement>();
  song->services->Inject(*decoration);
  EXPECT_EQ(
      decoration->GetComponent<Renderer>()->SharedMaterial(),
      song->services->Resolve<RhythmGameMaterialProvider>()->GetMaterial(RhythmGameMaterialType::InteractionArrowHaze));
}

// The lights are sorted by lane. The last two follow fingers.
TEST_F(SeenSongTest, LanesLightUpUnderFingers) {
  Start("8 2 tap 0 -");
  IRhythmGameLanesFeedback& lanes = *song->track->LanesFeedback();
  const float half = song->services->Resolve<TrackSplineBeatmapData>()->LaneWidth / 2;
  auto signOf = [half](float side) { return side < -half ? '<' : side > half ? '>' : '|'; };
  auto lit = [&] {  // the sign of a light shows on which side of the track it is
    std::string all;
    for (auto* light :
         song->track->LanesFeedback() ? camera->Owner()->Scene()->RootObjects() : std::vector<SceneObject*>())
      for (auto* each : light->GetComponentsInChildren<TrackControllerViewLaneFeedback>())
        all += !each->ShowingHighlight() ? '.' : signOf(each->Placement()->Position().x);
    return all;
  };
  const Color any;
  lanes.StartLaneHighlight(7, 0, 1, any);
  EXPECT_EQ(lit(), "<.......");
  lanes.StartLaneHighlight(7, 2, 2, any);  // the first one fades out
  song->track->Tick(2.2);
  EXPECT_EQ(lit(), "....>...");
  lanes.HighlightDynamicLane(8, 0, 2.2, any);
  lanes.HighlightDynamicLane(9, 0, 2.2, any);
  lanes.HighlightDynamicLane(10, 0, 2.2, any);
  EXPECT_EQ(lit(), "....>.||") << "there are only two that move";
  for (int finger : {7, 8, 9}) lanes.StopHighlight(finger, 3);
  song->track->Tick(3.5);
  EXPECT_EQ(lit(), "........");
}

TEST_F(SeenSongTest, TheLightOfAMissDoesNotFlashAlthoughItIsToldLate) {
  Start("8 2 tap 0 -");
  song->track->Tick(3.5);
  song->track->LanesFeedback()->HighlightMissLane(1, 3.3, Color{1, 1, 1, 1});
  std::vector<float> alphas;
  for (auto* root : camera->Owner()->Scene()->RootObjects())
    for (auto* light : root->GetComponentsInChildren<TrackControllerViewLaneFeedback>())
      if (light->ShowingHighlight())
        alphas.push_back(light->GetComponentInChildren<RhythmGameSpriteElement>()->Tint().a);
  ASSERT_EQ(alphas.size(), 1u);
  EXPECT_NEAR(alphas[0], 0.5f, 0.01f) << "half of its time has passed";
}

}  // namespace lumaro
