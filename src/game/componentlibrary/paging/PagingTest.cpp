#include <gtest/gtest.h>

#include "engine/EngineComponents.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/loop/FrameLoop.h"
#include "engine/ui/Canvas.h"
#include "game/componentlibrary/ComponentLibraryFeature.h"
#include "game/componentlibrary/paging/ScrollRectExtended.h"

namespace lumaro {

TEST(Paging, OneFingerTurnsThePageWhileAnotherScrollsTheListOnIt) {
  RegisterEngineComponents();
  ComponentLibraryFeature::RegisterTypes();
  std::vector<TemplateProblem> problems;
  Ref<SceneObject> canvas = Instantiate(*ObjectTemplate::Read(
      R"({"name": "Canvas", "components": [{"type": "Canvas"}], "children": [
      {"name": "Pager", "rect": {"sizeDelta": [300, 300]},
       "components": [{"type": "ScrollView", "fields": {"vertical": false, "content": "@Pager/Page"}}], "children": [
        {"name": "Page", "rect": {"sizeDelta": [300, 300]}, "children": [
          {"name": "List", "rect": {"sizeDelta": [300, 300]}, "components": [{"type": "ScrollRectExtended",
             "fields": {"horizontal": false, "parentScrollRect": "@Pager", "content": "@Pager/Page/List/Rows"}}], "children": [
            {"name": "Rows", "rect": {"sizeDelta": [300, 900]}}]}]}]}]})",
      "canvas", problems));
  for (const TemplateProblem& problem : problems) ADD_FAILURE() << problem.message;
  auto* list = canvas->GetComponentInChildren<ScrollRectExtended>();
  const auto* pager = canvas->GetComponentInChildren<ScrollView>();
  FrameLoop::Tick(0.1f);
  PointerEvent sideways, up;
  up.finger = 1;
  const auto move = [&](PointerEvent& finger, Vec2 by) {
    const bool begins = finger.position == finger.pressPosition;
    finger.position = finger.position + by;
    if (begins) list->OnBeginDrag(finger);
    list->OnDrag(finger);
  };
  move(sideways, {20, 0});
  move(up, {0, 20});
  move(sideways, {100, 0});
  move(up, {0, 100});
  EXPECT_GT(pager->content->AnchoredPosition().x, 50);
  EXPECT_EQ(list->content->AnchoredPosition().y, 100);
  list->OnEndDrag(up);
  list->OnEndDrag(sideways);
  for (int frames = 0; frames < 100; ++frames) FrameLoop::Tick(0.02f);
  EXPECT_NEAR(pager->content->AnchoredPosition().x, 0, 0.1f) << "the page returns";
}

}  // namespace lumaro
