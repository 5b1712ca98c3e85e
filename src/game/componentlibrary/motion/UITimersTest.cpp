#include "game/componentlibrary/motion/UITimers.h"

#include <gtest/gtest.h>

#include "engine/loop/FrameLoop.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/testing/WidgetStages.h"

namespace lumaro {

TEST(UITimers, LoopsThatBeganApartShowTheSame) {
  RegisterComponents<FlowMotionUITimerSetter>();
  auto stage = New<Stage>();
  auto timers = New<UITimers>();
  stage->Services().Bind<UITimers>().FromInstance(timers);
  auto pulse = [](const char* name) {
    return Concat(R"({"name": ")", name, R"(", "rect": {}, "components": [{"type": "FlowMotion", "fields": {
        "Settings": {"Activation": "Never", "LoopSettings": {"Enabled": true, "LoopCount": -1}},
        "Steps": [{"Target": "@)",
                  name, R"(", "Duration": 1, "actions": [{"type": "UIAnimScaleAction"}]}]}},
        {"type": "FlowMotionUITimerSetter", "fields": {"target": "@)",
                  name, R"("}}]})");
  };
  SceneObject& page = ShowWidgets(*stage, pulse("Early") + "," + pulse("Late"));
  auto *early = PartOf<FlowMotion>(page, "Early"), *late = PartOf<FlowMotion>(page, "Late");
  auto run = [&](int frames) {
    for (; frames > 0; --frames) {
      timers->GlobalTimer += 0.1f;
      FrameLoop::Tick(0.1f);
    }
  };
  early->PlayFromStart();
  run(3);
  late->PlayFromStart();
  run(12);
  EXPECT_NEAR(early->ProgressOneLoop(), 0.5f, 0.01f);
  EXPECT_EQ(late->Placement()->LocalScale(), early->Placement()->LocalScale());
}

}  // namespace lumaro
