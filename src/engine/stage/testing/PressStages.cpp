// Runs all steps of all stages without a window, and opens each stage a second time. The build adds this file to the
// test program of each folder with stages.
#include <gtest/gtest.h>

#include "core/callbacks/Unhandled.h"
#include "engine/loop/FrameLoop.h"
#include "engine/stage/StagePlayer.h"

namespace engine {

class Stages : public testing::TestWithParam<const AddStage*> {};

TEST_P(Stages, Play) {
  static Static<std::vector<std::string>> unhandled;
  *unhandledHandler = {[](const std::exception_ptr& error, const char* where) {
    unhandled->push_back(Concat(where, ": ", MessageOf(error)));
  }};
  auto player = New<StagePlayer>(*GetParam());
  TaskHandle pressed = StartAsync(player->PressAll());
  for (int frames = 0; !pressed.Done() && frames < 60 * 600; ++frames) FrameLoop::Tick(1 / 60.0f);
  EXPECT_TRUE(pressed.Done()) << "the steps take longer than ten minutes of the game's time";
  player->Close();
  FrameLoop::Tick(1 / 60.0f);
  New<StagePlayer>(*GetParam())->Close();  // a person can start it again
  FrameLoop::Tick(1 / 60.0f);
  for (auto& failure : player->Failures()) ADD_FAILURE() << failure;
  for (auto& error : *unhandled) ADD_FAILURE() << error;
}

INSTANTIATE_TEST_SUITE_P(, Stages, testing::ValuesIn(AddStage::All()), [](auto& stage) {
  std::string name = stage.param->name;
  for (char& c : name)
    if (!std::isalnum(static_cast<unsigned char>(c))) c = '_';
  return name;
});

}  // namespace engine
