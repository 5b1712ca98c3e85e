#pragma once
#include <gtest/gtest.h>

#include "engine/EngineComponents.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/input/Fingers.h"
#include "engine/loop/FrameLoop.h"
#include "game/app/GameObjectUtils.h"
#include "game/componentlibrary/ComponentLibraryFeature.h"
#include "game/ui/motion/MotionFeature.h"
#include "game/ui/motion/chain/FlowChain.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

// A chain from a template. Its steps are the objects a, b, c and so on. The log contains the start and the end of each
// step with the time. For example, "a 0.0 a. 1.0" means that a started at once and ended after one second.
class ChainTest : public testing::Test {
 protected:
  void SetUp() override {
    RegisterEngineComponents();
    MotionFeature::RegisterTypes();
    ComponentLibraryFeature::RegisterTypes();
    RegisterComponents<UIButton>();
  }

  // Creates objects with the names a, b, c and so on. Objects with capital letters are not in the chain themselves.
  void Author(const std::vector<std::string>& steps, int inChain = 99) {
    std::string children, chain;
    for (std::size_t i = 0; i < steps.size(); ++i) {
      const std::string name(1, static_cast<char>('a' + i));
      children += Concat(i ? "," : "", R"({"name": ")", name, R"(", "components": [)", steps[i], "]}");
      if (static_cast<int>(i) < inChain) chain += Concat(i ? "," : "", "\"@", name, "\"");
    }
    std::vector<TemplateProblem> problems;
    const SceneObject* text = ObjectTemplate::Read(
        Concat(
            R"({"components": [{"type": "FlowChain", "fields": {"steps": [)", chain, R"(]}}], "children": [)", children,
            R"(, {"name": "Panel", "components": [{"type": "CanvasGroup"}]},
                 {"name": "Fade", "components": [{"type": "FlowMotion", "fields": {"Settings": {"Activation": "Never"}, "Steps": [
                   {"Target": "@Panel", "actions": [{"type": "UIAnimFadeAction"}]}]}}]}]})"),
        "chain", problems);
    for (auto& problem : problems) ADD_FAILURE() << problem.message;
    chained = Instantiate(*text)->GetComponent<FlowChain>();
    for (auto* step : chained->Owner()->GetComponentsInChildren<BaseChainStep>()) {
      step->onStart.Add({log, [this, step] { Say(step->Name()); }});
      step->onFinish.Add({log, [this, step] { Say(step->Name() + "."); }});
    }
  }
  static std::string Step(std::string_view type, std::string_view fields = "") {
    return Concat(R"({"type": ")", type, R"(", "fields": {)", fields, "}}");
  }
  static std::string Wait(float seconds, std::string_view more = "") {
    return Step("WaitChainStep", Concat(R"("WaitDuration": )", seconds, more.empty() ? "" : ", ", more));
  }
  template <class T> T* Find(const char* name) { return FindInChildren(*chained->Owner(), name)->GetComponent<T>(); }

  void Say(const std::string& word) { log->text += Concat(word, " ", tenths / 10, ".", tenths % 10, " "); }
  void Frames(int count) {
    for (int i = 0; i < count; ++i) {
      ++tenths;
      FrameLoop::Tick(0.1f);
    }
  }
  std::string Played(int frames) {
    Frames(frames);
    return std::exchange(log->text, "");
  }
  void Tap() {
    Fingers::Tell(0, /*down=*/true, {});
    Frames(1);
    Fingers::Tell(0, /*down=*/false, {});
  }

  struct Log final : Object {
    std::string text;
  };
  Ref<Log> log = New<Log>();
  int tenths = 0;
  Ref<FlowChain> chained;
};

}  // namespace lumaro
