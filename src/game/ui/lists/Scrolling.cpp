/*
 * Turns a point of an item into a scroll position, and moves a view to its end frame by frame. In
 * y, 0 is the end.
 */
#include "game/ui/lists/Scrolling.h"

#include "core/tasks/Waiting.h"

namespace lumaro {

Vec2 GetNormalizedScrollPositionFor(const ScrollView& view, const RectTransform& item, Vec2 itemHotspot) {
  const Vec2 window = (view.viewport ? *view.viewport : *As<RectTransform>(view.Placement())).Rect().Size();
  const Rect content = view.content->Rect();
  const Vec2 spot =
      view.content->InverseTransformPoint(item.TransformPoint(item.Rect().Min() + item.Rect().Size() * itemHotspot))
          .xy();
  // Half the window is taken off to centre the point. With a content of 1000, a window of 200 and
  // a point at 300, the share is 200 / 800 = 0.25.
  const Vec2 passed = spot - content.Min() - window * 0.5f, scrollable = content.Size() - window;
  auto share = [](float way, float length) { return length > 0 ? std::clamp(way / length, 0.0f, 1.0f) : 0.5f; };
  return {share(passed.x, scrollable.x), share(passed.y, scrollable.y)};
}

Task<> SmoothScrollToEnd(Ref<ScrollView> view) {
  constexpr float kSpeed = 1.2f;  // the share of the content's length per second
  // The view can be destroyed between frames, so it is checked before each step.
  for (float position = view->NormalizedPosition().y; view && position > 0.005f;) {
    position = std::max(0.0f, position - kSpeed * FrameClock::Current().UnscaledDeltaTime());
    view->SetNormalizedPosition({view->NormalizedPosition().x, position});
    co_await NextFrame();
  }
}

}  // namespace lumaro
