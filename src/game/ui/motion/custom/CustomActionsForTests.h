#pragma once
#include <gtest/gtest.h>

#include "engine/EngineComponents.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "game/app/GameObjectUtils.h"
#include "game/componentlibrary/ComponentLibraryFeature.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/MotionFeature.h"
#include "game/ui/motion/UIAnimCustomAction.h"

namespace lumaro {

// An object of 120 by 80 at (10, 20), and others at (0, 0), (0, 100) and (300, 0).
class CustomActionsTest : public testing::Test {
 protected:
  void SetUp() override {
    RegisterEngineComponents();
    MotionFeature::RegisterTypes();
    ComponentLibraryFeature::RegisterTypes();
    RegisterComponents<SwayText>();
  }
  UIAnimCustomActionComponent* Author(std::string_view type, std::string_view fields) {
    std::vector<TemplateProblem> problems;
    const SceneObject* text = ObjectTemplate::Read(
        Concat(R"({"rect": {"sizeDelta": [1000, 1000]}, "components": [{"type": ")", type, R"(", "fields": {)", fields,
               R"(}}], "children": [
        {"name": "Piece", "rect": {"sizeDelta": [120, 80], "anchoredPosition": [10, 20, 5]}, "components": [{"type": "Image", "fields": {"type": "Filled"}}, {"type": "CanvasGroup"}, {"type": "LayoutElement"}]},
        {"name": "Text", "rect": {}, "components": [{"type": "SwayText"}]},
        {"name": "Zero", "rect": {"sizeDelta": [0, 0]}}, {"name": "Up", "rect": {"sizeDelta": [0, 100], "anchoredPosition": [0, 100, 0]}},
        {"name": "Right", "rect": {"sizeDelta": [300, 0], "anchoredPosition": [300, 0, 0]}}]})"),
        "custom", problems);
    for (auto& problem : problems) ADD_FAILURE() << type << ": " << problem.message;
    root = Instantiate(*text);
    return root->GetComponent<UIAnimCustomActionComponent>();
  }
  SceneObject& Part(const char* name) { return *FindInChildren(*root, name); }
  float Look(std::string_view what) {
    auto& place = *As<RectTransform>(Part("Piece").Transform());
    if (what == "x") return place.LocalPosition().x;
    if (what == "y") return place.LocalPosition().y;
    if (what == "width") return place.SizeDelta().x;
    if (what == "height") return place.SizeDelta().y;
    if (what == "angle") return place.LocalRotation().EulerAngles().z;
    if (what == "scale") return place.LocalScale().x;
    if (what == "pivot") return place.Pivot().x;
    if (what == "fill") return Part("Piece").GetComponent<Image>()->FillAmount();
    if (what == "red") return Part("Piece").GetComponent<Image>()->Tint().r;
    if (what == "alpha") return Part("Piece").GetComponent<CanvasGroup>()->Alpha();
    if (what == "room") return Part("Piece").GetComponent<LayoutElement>()->preferredWidth;
    throw OutOfRangeError(std::string(what));
  }
  struct Progress {
    const char *type, *fields, *look;
    float start, half, beyond, putBack;
  };
  void CheckProgress(std::initializer_list<Progress> cases) {
    for (auto& c : cases) {
      auto* action = Author(c.type, c.fields);
      action->CacheValues();
      action->PrepareState();
      action->PerformAction(0);
      EXPECT_NEAR(Look(c.look), c.start, 0.01f) << c.type;
      action->PerformAction(0.5f);
      EXPECT_NEAR(Look(c.look), c.half, 0.01f) << c.type;
      action->PerformAction(2);
      EXPECT_NEAR(Look(c.look), c.beyond, 0.01f) << c.type << " beyond its end";
      action->ResetToCache();
      EXPECT_NEAR(Look(c.look), c.putBack, 0.01f) << c.type << " put back";
    }
  }
  struct Count {
    const char *type, *fields;
    float at;
    const char* text;
  };
  void CheckNumbers(std::initializer_list<Count> cases) {
    for (auto& c : cases) {
      auto* action = Author(c.type, Concat(R"("text": "@Text", )", c.fields));
      action->PrepareState();
      action->PerformAction(c.at);
      EXPECT_EQ(Part("Text").GetComponent<SwayText>()->Text(), c.text) << c.type << " at " << c.at;
    }
  }

  SceneObject* root = nullptr;
};

}  // namespace lumaro
