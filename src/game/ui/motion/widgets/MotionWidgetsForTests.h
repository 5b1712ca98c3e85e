#pragma once
#include <gtest/gtest.h>

#include "engine/EngineComponents.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/loop/FrameLoop.h"
#include "engine/ui/EventSystem.h"
#include "game/app/GameObjectUtils.h"
#include "game/componentlibrary/ComponentLibraryFeature.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/MotionFeature.h"

namespace lumaro {

// A widget with the objects A to D and the animations M and N. Each animation takes one second.
class MotionWidgetsTest : public testing::Test {
 protected:
  void SetUp() override {
    RegisterEngineComponents();
    MotionFeature::RegisterTypes();
    ComponentLibraryFeature::RegisterTypes();
    SceneObject::Create("events")->AddComponent<EventSystem>();
  }
  template <class T>
  T* Author(std::string_view type, std::string_view fields) {
    const std::string motion =
        R"("components": [{"type": "FlowMotion", "fields": {"Steps": [{"Target": "@D", "actions": [{"type": "UIAnimScaleAction"}]}]}}])";
    std::vector<TemplateProblem> problems;
    const SceneObject* text = ObjectTemplate::Read(
        Concat(R"({"rect": {}, "components": [{"type": "CanvasGroup"}, {"type": ")", type, R"(", "fields": {)", fields,
               R"(}}], "children": [
          {"name": "A"}, {"name": "B"}, {"name": "C"}, {"name": "D"}, {"name": "M", )",
               motion, R"(}, {"name": "N", )", motion, "}]}"),
        "widget", problems);
    for (auto& problem : problems) ADD_FAILURE() << problem.message;
    widget = Instantiate(*text);
    return widget->GetComponent<T>();
  }
  std::string Seen() const {  // returns the names of the active objects
    std::string names;
    for (const char* name : {"A", "B", "C"})
      if (FindInChildren(*widget, name)->ActiveSelf()) names += name;
    return names;
  }
  std::string SeenAfter(float seconds) {
    FrameLoop::Tick(seconds);
    return Seen();
  }
  Callback<> Say(std::string word) {
    return {log, [this, word] { log->text += word + " "; }};
  }
  std::string Told() { return std::exchange(log->text, ""); }

  struct Log final : Object {
    std::string text;
  };
  Ref<Log> log = New<Log>();
  SceneObject* widget = nullptr;
};

}  // namespace lumaro
