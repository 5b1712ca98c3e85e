#include "game/componentlibrary/paging/ScrollRectSnap.h"

#include "engine/app/EngineLog.h"
#include "engine/tween/Tweens.h"

namespace lumaro {

float ScrollRectSnap::ScrollableLength() const {
  const RectTransform& window = View().viewport ? *View().viewport : *As<RectTransform>(Placement());
  return std::max(1.0f, Along(View().content->Rect().Size() - window.Rect().Size()));
}

int ScrollRectSnap::FindNearest(float position) const {
  return static_cast<int>(
      std::nearbyint(std::clamp(position, 0.0f, 1.0f) * static_cast<float>(std::max(0, NumScreens - 1))));
}

void ScrollRectSnap::OnStarted() {
  Refresh();
  SnapTo(StartScreen, /*snap=*/false);
}

void ScrollRectSnap::Refresh(std::optional<int> pages) {
  NumScreens = pages.value_or(NumScreens);
  View().inertia = true;  // without it, the view does not measure how fast a swipe is
}

void ScrollRectSnap::OnUpdate() {
  const int page = FindNearest(Along(View().NormalizedPosition()));
  if (std::exchange(currentPage, page) != page) OnPageChanged.Dispatch(page);
}

void ScrollRectSnap::SnapTo(int page, bool snap) {
  if (page >= 0 && page < std::max(1, NumScreens)) MoveTo(page, snap ? 0 : SnapTime);
}

void ScrollRectSnap::MoveTo(int page, float seconds) {
  const bool isVertical = SnapInV && View().vertical;
  if (!IsHorizontal() && !isVertical) return;
  Vec2 target = View().NormalizedPosition();
  if (IsHorizontal()) target.x = PointOf(page);
  if (isVertical) target.y = PointOf(page);
  activeTween.Kill();
  View().StopMovement();
  if (seconds > 0) activeTween = ScrollTo(View(), target, seconds).Ease(SnapEase);
  else View().SetNormalizedPosition(target);
}

void ScrollRectSnap::Step(int pages) {
  const int count = std::max(1, NumScreens), page = currentPage + pages;
  MoveTo(WrapAround ? (page % count + count) % count : std::clamp(page, 0, count - 1), SnapTime);
}

void ScrollRectSnap::OnBeginDrag(PointerEvent&) {
  if (!AllowDrag) return;
  dragStartNearest = FindNearest(Along(View().NormalizedPosition()));
  activeTween.Kill();
}

void ScrollRectSnap::OnEndDrag(PointerEvent&) {
  if (!AllowDrag) return;
  const float position = Along(View().NormalizedPosition()), velocity = Along(View().velocity);
  if (ProjectEnd) {
    const float speed = -velocity / ScrollableLength();  // the content moves against the scroll position
    const int page = FindNearest(position - speed / std::log(std::clamp(View().decelerationRate, 0.001f, 0.999f)));
    if (IsHorizontal())
      EngineLog::Write(EngineLogKind::Log, Concat("Snapping to ", PointOf(page) * View().content->Rect().width));
    return MoveTo(
        page, speed == 0 ? MaxProjectTime : std::min(std::abs((PointOf(page) - position) / speed), MaxProjectTime));
  }
  int page = FindNearest(position);
  if (page == dragStartNearest && std::abs(velocity) > InertiaCutOffMagnitude) page += velocity < 0 ? 1 : -1;
  MoveTo(std::clamp(page, 0, std::max(0, NumScreens - 1)), SnapTime);
}

}  // namespace lumaro
