#include <gtest/gtest.h>

#include "engine/assets/SceneManager.h"
#include "engine/input/Keyboard.h"
#include "engine/loop/FrameLoop.h"
#include "engine/stage/StageShow.h"

namespace engine {

class Candle final : public Component {
 public:
  float burnt = 0;
  void OnUpdate() override { burnt += FrameClock::Current().DeltaTime(); }
};

static const AddStage candle("candle", [](Stage& stage) {
  auto* shown = stage.Show<Candle>();
  stage.Expect("burns down", [=] { return shown->burnt > 1; }, /*withinSeconds=*/2);
  stage.Wait(1);
  stage.Expect("no longer than it takes", [=] { return shown->burnt < 2.1f; });
});

static const AddStage dropped("dropped candle", [](Stage& stage) {
  auto* shown = stage.Show<Candle>();
  stage.Step("drop it", [=] { throw Error("ouch"); });
  stage.Expect("goes out", [=] { return shown->burnt == 0; }, 0.1f);
  stage.Expect("still burns", [=] { return shown->burnt > 0; });
});

static std::vector<std::string> Play(const AddStage& stage) {
  auto player = New<StagePlayer>(stage);
  TaskHandle all = StartAsync(player->PressAll());
  for (int frames = 0; frames < 200 && !all.Done(); ++frames) FrameLoop::Tick(0.02f);
  EXPECT_TRUE(all.Done());
  player->Close();
  FrameLoop::Tick(0.02f);
  EXPECT_TRUE(SceneManager::Scenes().empty());
  return player->Failures();
}

TEST(StagePlayer, SaysWhatHasFailedAndGoesOn) {
  EXPECT_EQ(Play(candle), std::vector<std::string>());
  EXPECT_EQ(Play(dropped), (std::vector<std::string>{"'drop it' threw: ouch", "'goes out' does not hold"}));
}

TEST(StageShow, StartsAStageAgainWhileItsStepsRun) {
  const auto show = New<StageShow>("candle");
  for (Key key : {Key::Enter, Key::F5, Key::F5}) {
    Keyboard::Tell(key, /*down=*/true);
    FrameLoop::Tick(0.02f);
    Keyboard::Tell(key, /*down=*/false);
    for (int frame = 0; frame < 5; ++frame) FrameLoop::Tick(0.02f);
    const std::vector<Candle*> candles = FindComponents<Candle>();
    ASSERT_EQ(candles.size(), 1u);
    EXPECT_LT(candles[0]->burnt, 0.15f);
  }
}

}  // namespace engine
