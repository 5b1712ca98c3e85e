#include "game/ui/motion/AutoUiScreenCanvasLink.h"

#include <gtest/gtest.h>

#include "engine/EngineComponents.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/loop/FrameLoop.h"
#include "game/componentlibrary/motion/UIAnimWaitAction.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/MotionFeature.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

class GlowingScreen final : public UIScreen {
 public:
  using Authored = Fields<UIScreen>;
};

TEST(AutoUiScreenCanvasLink, WhatNeverEndsRestsWhileItsScreenIsHidden) {
  RegisterEngineComponents();
  MotionFeature::RegisterTypes();
  RegisterComponents<GlowingScreen>();
  RegisterValues<UIAnimWaitAction>();
  DiContainer context;
  context.Bind<EventBus>();
  context.Bind<ICoroutineRunner>().From<TaskRunner>();
  context.Initialize();
  std::vector<TemplateProblem> problems;
  auto* screen =
      Instantiate(
          *ObjectTemplate::Read(
              R"({"components": [{"type": "Canvas"}, {"type": "GlowingScreen", "fields": {"displayCanvas": "@."}}], "children": [
    {"name": "Glow", "components": [{"type": "FlowMotion", "fields": {"Settings": {"LoopSettings": {"Enabled": true, "LoopCount": -1}}, "Steps": [{"actions": [{"type": "UIAnimWaitAction"}]}]}}]}]})",
              "screen", problems))
          ->GetComponent<GlowingScreen>();
  context.Inject(*screen);
  screen->OnLoaded();
  auto* glow = screen->GetComponentInChildren<FlowMotion>();
  auto shines = [&] {
    FrameLoop::Tick(0.1f);
    return glow->IsPlaying();
  };
  EXPECT_FALSE(shines()) << "not shown yet";
  screen->Initialise();
  screen->Enter();
  EXPECT_TRUE(shines());
  screen->Close();
  EXPECT_FALSE(shines());
  screen->Enter();
  EXPECT_TRUE(shines());
}

}  // namespace lumaro
