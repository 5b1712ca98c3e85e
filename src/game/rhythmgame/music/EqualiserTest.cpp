#include <gtest/gtest.h>

#include <atomic>
#include <thread>

#include <semaphore>
#include "core/logging/LogRing.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/Canvas.h"
#include "game/app/contexts/PauseResumeOrRestartEvent.h"
#include "game/componentlibrary/song/EqualizerElements.h"
#include "game/componentlibrary/song/MeshCore.h"
#include "game/rhythmgame/music/MeshSpline.h"
#include "game/rhythmgame/music/MusicEQController.h"
#include "game/rhythmgame/music/MusicForTests.h"

namespace lumaro {

class EqualiserTest : public testing::Test, protected MusicForTests {
 protected:
  EqualiserTest() {
    // The test sets these levels itself.
    audio::BankId bank = 0;
    audio::LoadBank(
        Bank(R"({"params":[{"id":101,"default":-48},{"id":102,"default":-24},{"id":103,"default":0}]})"), bank);
    for (auto [order, amount] : {std::pair(2, 2.f), std::pair(0, 1.f), std::pair(1, 1.f)}) {  // in random order
      auto row = New<noxaudio::EQTemplate>();
      row->id = static_cast<std::uint32_t>(order + 1);
      row->order = order;
      row->amountOfEQ = amount;
      row->rtpc = New<noxaudio::SoundRtpc>();
      row->rtpc->rtpcId = static_cast<std::uint32_t>(101 + order);
      audioConfig->EQEntries.Add(row);
    }
    session.Bind<Signal<PauseResumeOrRestartEvent>>();
    session.Bind<MusicEQController>().And<IMusicEQController>();
    session.Initialize();
    equaliser = session.Resolve<MusicEQController>();
  }
  ~EqualiserTest() override { session.Destroy(); }

  struct Listener final : IMusicEQChangeListener {
    void MusicEQChanged(std::span<const float> values) override { shown.assign(values.begin(), values.end()); }
    void Thread_EqDataUpdated(std::span<const float> values) override { ++updates; }
    std::vector<float> shown;
    std::atomic<int> updates = 0;
  };
  static void WaitForUpdate(const Listener& listener) {
    for (int before = listener.updates, patience = 0; listener.updates < before + 2 && patience < 60'000; ++patience)
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }

  DiContainer session{&container};
  MusicEQController* equaliser = nullptr;
};

TEST_F(EqualiserTest, BandsAreSpreadOverAsManyBarsAsAreWanted) {
  Listener four, one, flat;
  equaliser->AddFlatListener(2, &flat);
  equaliser->AddListener(4, &four);
  equaliser->AddListener(1, &one);
  equaliser->SetEQShouldBeActive(true);
  WaitForUpdate(four);
  Frames(1);
  ASSERT_EQ(four.shown.size(), 4u);
  const float expected[] = {0, 0.5f, 0.5f + 0.5f * 2 / 3, 1};
  for (std::size_t bar = 0; bar < 4; ++bar) EXPECT_NEAR(four.shown[bar], expected[bar], 1e-5f) << bar;
  EXPECT_EQ(one.shown.size(), 1u);
  EXPECT_EQ(flat.shown, (std::vector{0.25f, 1.0f}));
  equaliser->RemoveListener(2, &flat);

  session.Resolve<Signal<PauseResumeOrRestartEvent>>()->Dispatch({PauseResumeOrRestart::Paused});
  const int updates = four.updates;
  std::this_thread::sleep_for(std::chrono::milliseconds(80));
  EXPECT_EQ(four.updates, updates) << "it rests in the background";
  session.Resolve<Signal<PauseResumeOrRestartEvent>>()->Dispatch({PauseResumeOrRestart::Resumed});
  WaitForUpdate(four);
  EXPECT_GT(four.updates, updates);
  equaliser->RemoveListener(4, &four);
  equaliser->RemoveListener(1, &one);
}

TEST_F(EqualiserTest, AListenerOnThePollingThreadNeitherHoldsUpAFrameNorEndsTheGame) {
  struct Troubled final : IMusicEQChangeListener {
    void MusicEQChanged(std::span<const float>) override { frameHasRun.release(); }
    void Thread_EqDataUpdated(std::span<const float>) override {
      isCalled.release();
      sawFrame = frameHasRun.try_acquire_for(std::chrono::seconds(20));
      throw std::runtime_error("no bars today");
    }
    std::binary_semaphore isCalled{0}, frameHasRun{0};
    std::atomic<bool> sawFrame = false;
  } listener;
  Logger::Init({});
  equaliser->AddListener(4, &listener);
  equaliser->SetEQShouldBeActive(true);
  listener.isCalled.acquire();
  equaliser->Update();
  equaliser->SetEQShouldBeActive(false);
  equaliser->RemoveListener(4, &listener);
  EXPECT_TRUE(listener.sawFrame);
  EXPECT_TRUE(Logger::Ring()->GetLogLine(Logger::Ring()->GetLatestIndex()).message.ends_with("no bars today"));
  Logger::Destroy();
}

TEST_F(EqualiserTest, AnElementMovesOnlyWithItsOwnSong) {
  RegisterComponents<ScalingEqualizerElement>();
  RegisterAssets<Transform>();
  std::vector<TemplateProblem> problems;
  Canvas* screen = SceneObject::Create("screen")->AddComponent<Canvas>();
  SceneObject* cover = Instantiate(
      *ObjectTemplate::Read(
          R"({"components": [{"type": "ScalingEqualizerElement", "fields": {"transformToScale": "@.", "maxScale": [3, 3, 1], "numRealSamples": 4}}]})",
          "cover", problems),
      screen->Placement());
  EXPECT_TRUE(problems.empty());
  auto* element = cover->GetComponent<ScalingEqualizerElement>();
  session.Inject(*element);
  auto kites = Song(42, "kites", 120), moths = Song(43, "moths", 90);
  element->Setup(moths);
  player->StartMusicSystem();
  player->PrepareNextMusic(kites, /*playImmediately=*/true, {});
  equaliser->SetEQShouldBeActive(true);
  Frames(5);
  EXPECT_EQ(cover->Transform()->LocalScale().x, 1);
  player->PrepareNextMusic(moths, /*playImmediately=*/true, {});
  Frames(5);
  const auto scaleAfterUpdate = [&] {
    Listener listener;
    equaliser->AddListener(4, &listener);
    WaitForUpdate(listener);
    equaliser->RemoveListener(4, &listener);
    Frames(1);
    return cover->Transform()->LocalScale().x;
  };
  const float moved = 1 + 2 * (0 + 0.5f + 0.5f + 0.5f * 2 / 3 + 1) / 4;
  EXPECT_NEAR(scaleAfterUpdate(), moved, 1e-4f);
  cover->SetActive(false);
  EXPECT_EQ(cover->Transform()->LocalScale().x, 1);
  cover->SetActive(true);
  EXPECT_NEAR(scaleAfterUpdate(), moved, 1e-4f);
  screen->SetEnabled(false);
  EXPECT_EQ(scaleAfterUpdate(), 1) << "nobody sees its screen";
}

TEST(MeshSplineEqualizer, BarsStandOnTheOutline) {
  Ref<Mesh> square = Mesh::Create();  // two units wide, with its corners in random order
  square->SetVertices(std::array{Vec3{-1, 0, -1}, Vec3{1, 0, 1}, Vec3{1, 0, -1}, Vec3{-1, 0, 1}});
  square->RecalculateBounds();
  const MeshSpline outline({.Shape = {.Mesh = square, .FlipX = false, .FlipY = false}, .CWNormal = true}, {200, 200});
  EXPECT_EQ(outline.SplineTotalLength(), 800);
  for (int bar = 0; bar < 4; ++bar) {  // the middle of each side
    const MeshSpline::Place place = outline.At(100 + 200 * static_cast<float>(bar));
    EXPECT_FLOAT_EQ(place.point.Length(), 100) << bar;
    EXPECT_GT(Dot(place.point, place.normal), 0) << "bar " << bar << " grows outwards";
  }
  EXPECT_EQ(MeshSpline({}, {200, 200}).SplineTotalLength(), 0);
}

TEST(MeshCore, AShapeFillsItsRectangleOrKeepsItsProportions) {
  auto* core = SceneObject::Create("Shape")->AddComponent<MeshCore>();
  auto* image = core->Owner()->AddComponent<FlowImage>();
  image->SetCore(core);
  image->SetPicture(Sprite::Create(Texture2D::Create(1, 1), {0, 0, 1, 1}));
  As<RectTransform>(core->Placement())->SetSizeDelta({400, 100});
  core->shape.Mesh = Mesh::Create();
  core->shape.Mesh->SetVertices(std::array{Vec3{-1, 0, -1}, Vec3{1, 0, 1}, Vec3{1, 0, -1}});
  core->shape.Mesh->SetUv(0, std::array{Vec4{0, 0, 0, 0}, Vec4{1, 1, 0, 0}, Vec4{1, 0, 0, 0}});
  core->shape.Mesh->SetTriangles(std::array{0, 1, 2});
  core->shape.Mesh->RecalculateBounds();
  for (auto [preserves, corner] : {std::pair(false, Vec3{200, 50, 0}), {true, Vec3{50, 50, 0}}}) {
    image->SetPreserveAspect(preserves);
    MeshBuilder drawn;
    image->PopulateMesh(drawn);
    EXPECT_EQ(drawn.vertices.at(0).position, corner) << "flipped both ways, as models come";
    EXPECT_EQ(drawn.triangles.size(), 3u);
  }
}

}  // namespace lumaro
