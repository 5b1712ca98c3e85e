#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/ScrollView.h"

namespace lumaro {

// Makes a scroll view on the same object stop at evenly spaced positions. If the view scrolls in both directions, it
// moves in both, and its horizontal position counts. A fast swipe moves it by one position. With ProjectEnd, a swipe
// moves it about as far as it would have scrolled without this component.
class ScrollRectSnap final : public Component, public IBeginDrag, public IEndDrag {
 public:
  Signal<int> OnPageChanged;

  int CurrentPage() const { return currentPage; }  // the nearest one
  bool IsTransitioning() const { return activeTween.IsPlaying(); }
  void Refresh(std::optional<int> pages = {});
  void SnapTo(int page, bool snap);  // snap: without an animation. An unknown page changes nothing.
  void SnapToNext() { Step(1); }
  void SnapToPrevious() { Step(-1); }

  void OnBeginDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnStarted() override;
  void OnUpdate() override;

 private:
  ScrollView& View() const { return *GetComponent<ScrollView>(); }
  bool IsHorizontal() const { return SnapInH && View().horizontal; }
  float Along(Vec2 both) const { return IsHorizontal() ? both.x : both.y; }
  float ScrollableLength() const;
  float PointOf(int page) const {
    return NumScreens > 1 ? static_cast<float>(page) / static_cast<float>(NumScreens - 1) : 0;
  }
  int FindNearest(float position) const;
  void MoveTo(int page, float seconds);
  void Step(int pages);

  int StartScreen = 1, NumScreens = 1;
  float SnapTime = 0.1f, MaxProjectTime = 0.3f;  // seconds
  EaseKind SnapEase = EaseKind::OutCirc;
  float InertiaCutOffMagnitude = 800;  // units per second; a faster swipe moves to the next position
  bool SnapInH = true, SnapInV = true, WrapAround = false, ProjectEnd = false, AllowDrag = true;
  int currentPage = -1, dragStartNearest = 0;
  Tween activeTween;

 public:
  using Authored =
      Fields<Component, &ScrollRectSnap::StartScreen, &ScrollRectSnap::NumScreens, &ScrollRectSnap::SnapTime,
             &ScrollRectSnap::MaxProjectTime, &ScrollRectSnap::SnapEase, &ScrollRectSnap::InertiaCutOffMagnitude,
             &ScrollRectSnap::SnapInH, &ScrollRectSnap::SnapInV, &ScrollRectSnap::WrapAround,
             &ScrollRectSnap::ProjectEnd, &ScrollRectSnap::AllowDrag>;
};

}  // namespace lumaro
