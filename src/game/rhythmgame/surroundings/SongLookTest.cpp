#include <gtest/gtest.h>

#include "art/NoteMeshes.h"
#include "art/SongArt.h"
#include "core/injection/DiContainer.h"
#include "core/logging/LogRing.h"
#include "engine/EngineComponents.h"
#include "engine/assets/Resources.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Screen.h"
#include "engine/render/Shader.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/surroundings/SongBox.h"
#include "game/rhythmgame/surroundings/SongFigures.h"
#include "game/rhythmgame/visuals/VisualsFeature.h"
#include "game/rhythmgame/visuals/elements/RhythmGameMeshElement.h"
#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineMeshFactory.h"
#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineMeshProvider.h"
#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineVisual.h"

namespace lumaro {

TEST(Shaders, AllCompile) {
  auto display = Display::Open("Test", 32, 32);
  ProvideSongArt();
  Logger::Init({});
  Shader::WarmUp();
  for (int i = 0; i <= Logger::Ring()->GetLatestIndex(); ++i) ADD_FAILURE() << Logger::Ring()->GetLogLine(i).message;
  Logger::Destroy();
}

TEST(Shaders, RibbonsLieAlongTheirPath) {
  auto display = Display::Open("Test", 100, 100);
  Screen::Tell(*display);
  ProvideSongArt();
  auto* camera = SceneObject::Create("Camera")->AddComponent<Camera>();
  camera->Placement()->SetPosition({0, 10, 0});
  camera->Placement()->SetRotation(Quat::Euler({90, 0, 0}));  // seen from above: x points to the right and z up
  camera->orthographic = true;
  camera->orthographicSize = 5;
  RegisterEngineComponents();
  RegisterComponents<RhythmGameSplineMeshProvider>();
  Resources::AddFolder("content/resources");
  RibbonLayer ribbon;  // from the middle to the right edge
  auto cut = [](float x) { return RibbonCut{0, {x, 0.45f}, {x, -0.45f}}; };
  const int sections = RhythmGameSplineMeshFactory::NumRepeatBaseSectionsToCreate(/*isBasic=*/false) + 2;
  ribbon.Begin(cut(0));
  for (int section = 1; section < sections; ++section)
    ribbon.GoOnTo(cut(static_cast<float>(section) * 3 / static_cast<float>(sections)));
  ribbon.GoOnTo(cut(4));  // its end piece is the last quarter
  auto* renderer = SceneObject::Create("Ribbon")->AddComponent<MeshRenderer>();
  renderer->GetComponent<MeshHolder>()->SetSharedMesh(
      RhythmGameSplineMeshProvider::OfTheGame()->MeshOf(RibbonPart::Body, /*isBasic=*/false));
  renderer->SetPropertyBlock(ribbon.values);
  Ref<Material> material = Resources::Load<Material>("RibbonMaterial");
  material->values.Set(Property("_PathSpeed"), 1.0f);
  renderer->SetSharedMaterial(material);
  auto seen = [&](int x, int y) { return (display->ReadPixels()[static_cast<std::size_t>(y) * 100 + x] & 255) > 128; };
  FrameLoop::Tick(0);
  EXPECT_TRUE(seen(70, 50));
  EXPECT_TRUE(seen(85, 50)) << "its end";
  EXPECT_FALSE(seen(30, 50)) << "before its start";
  EXPECT_FALSE(seen(70, 58)) << "beside it";
  material->values.Set(Property("_FadeEndTime"), 1.0f);
  FrameLoop::Tick(0);
  EXPECT_FALSE(seen(70, 50)) << "played already";
}

TEST(SongBox, IsDrawnAgainWhenThePhoneTookItAway) {
  auto display = Display::Open("Test", 40, 80);
  Screen::Tell(*display);
  ProvideSongArt();
  SceneObject::Create("Camera")->AddComponent<Camera>();
  auto* box = SceneObject::Create("Box")->AddComponent<SongBox>();
  box->ShowSong(LightBox::FromSeed(3, PapersNamed("lagoon")));
  auto beside = [&] {  // a place beside the track
    FrameLoop::Tick(0.1f);
    return display->ReadPixels()[50 * 40 + 8] & 0xffffff;
  };
  beside();
  std::uint32_t dark = beside();
  box->VisualIntensityChanged(3, /*instant=*/false);
  std::uint32_t fading = beside();
  for (int i = 0; i < 12; ++i) beside();
  std::uint32_t lit = beside();
  EXPECT_GT(fading >> 8 & 255, dark >> 8 & 255);
  EXPECT_GT(lit >> 8 & 255, fading >> 8 & 255);
  display->RenewContext();
  EXPECT_EQ(beside(), lit);

  box->Begin(StageLight::Part::Chorus);
  for (int i = 0; i < 20; ++i) beside();
  EXPECT_NE(beside(), lit) << "a chorus has other colours";
  box->Begin(StageLight::Part::Verse);
  for (int i = 0; i < 20; ++i) beside();
  EXPECT_EQ(beside(), lit);
}

TEST(SongBox, TheFigureOfTheFinaleIsGoneWhenTheSongStartsAgain) {
  using State = GameController::StateType;
  auto display = Display::Open("Test", 40, 80);
  Screen::Tell(*display);
  ProvideSongArt();
  DiContainer services;
  services.Bind<EventBus>();
  auto* box = SceneObject::Create("Box")->AddComponent<SongBox>();
  services.Inject(*box);
  box->ShowSong(LightBox::FromSeed(3, PapersNamed("lagoon")));
  auto heightAfter = [&](State state) {
    services.Resolve<EventBus>()->Fire(GameControllerStateChangedEvent{state, State::Playing});
    for (int i = 0; i < 10; ++i) FrameLoop::Tick(state == State::TutorialPopups ? 0.01f : 0.1f);
    auto* finale = box->Owner()->GetComponentsInChildren<SongFigures>().back();
    return finale->GetComponent<MeshRenderer>()->SharedMaterial()->values.List(Property("_Pose"))[0].y;
  };
  EXPECT_GT(heightAfter(State::SongCompleteWaitingForResults), 0.9f);
  EXPECT_EQ(heightAfter(State::TutorialPopups), 0);
}

// Checks the values that the code for stretching notes needs.
TEST(NoteMeshes, HoldTheirStartWhereItIsLookedFor) {
  for (const NoteMesh& note : MakeNoteMeshes()) {
    const std::string& name = note.mesh->Name();
    EXPECT_NEAR(note.mesh->Box().extents.z * 2, note.width, 1e-4f) << name << ": one unit is one lane";
    EXPECT_NEAR(note.mesh->Box().center.x, 0, 1e-4f) << name;
    float last = 0;
    for (KeptArea area : note.kept) {
      EXPECT_LE(last, area.start) << name;
      EXPECT_LT(area.start, area.end) << name;
      last = area.end;
    }
    EXPECT_LE(last, 1.0001f) << name;
    auto holds = [](KeptArea area) { return area.start <= 0.5f && area.end >= 0.5f; };
    if (name.starts_with("NoteHold") && name != "NoteHoldHaze")
      EXPECT_TRUE(std::ranges::any_of(note.kept, holds)) << name;
    if (name == "NoteHoldFlick") EXPECT_NEAR((note.kept[1].start + note.kept[1].end) / 2, 0.5f, 1e-4f);
  }
}

// The templates contain some sizes of the meshes. The meshes are created in code, so both must have the same sizes.
TEST(NoteMeshes, TheirTemplatesHaveTheMeasuresOfTheMeshes) {
  RegisterEngineComponents();
  VisualsFeature::RegisterTypes();
  ProvideSongArt();
  Resources::AddFolder("content/resources");
  for (const NoteMesh& note : MakeNoteMeshes()) {
    const std::string& name = note.mesh->Name();
    const Ref<RhythmGameMeshElement> piece = Resources::Load<RhythmGameMeshElement>("Managed/song/notes/" + name);
    ASSERT_TRUE(piece) << name;
    EXPECT_NEAR(piece->WidthScale(), note.width, 1e-4f) << name;
    const auto areas = piece->DontStretchAreas();
    ASSERT_EQ(areas.size(), note.kept.size()) << name;
    for (std::size_t i = 0; i < areas.size(); ++i) {
      EXPECT_NEAR(areas[i].StartFraction, note.kept[i].start, 1e-4f) << name;
      EXPECT_NEAR(areas[i].EndFraction, note.kept[i].end, 1e-4f) << name;
    }
  }
}

TEST(LightBox, TheSameSeedGivesTheSameCover) {
  auto cover = [](int seed) { return LightBox::FromSeed(seed, PapersNamed("ember")).Paint(24, 24); };
  EXPECT_EQ(cover(31), cover(31));
  EXPECT_NE(cover(31), cover(32));
  // The random values must stay the same, so that each song keeps its cover.
  LightBox box = LightBox::FromSeed(3, PapersNamed("lagoon"));
  EXPECT_EQ(box.roof, LightBox::Roof::Canyon);
  EXPECT_EQ(box.ground, LightBox::Ground::Waves);
  EXPECT_EQ(box.figure, LightBox::Figure::Birds);
}

TEST(LightBox, ALockedSongIsUnlit) {
  auto brightest = [](LightBox box, int sheets) {
    box.litSheets = sheets;
    std::uint32_t most = 0;
    for (std::uint32_t pixel : box.Paint(32, 32)) most = std::max(most, pixel & 255);
    return most;
  };
  LightBox box = LightBox::FromSeed(7, PapersNamed("reef"));
  EXPECT_GT(brightest(box, 5), 240u);
  EXPECT_LT(brightest(box, 0), 100u);
}

}  // namespace lumaro
