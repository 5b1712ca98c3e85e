#pragma once
#include "engine/ui/ScrollView.h"

namespace lumaro {

class UIButton;

// Beside a scroll view: each active child of its content is a page. A drag ends on the nearest, a quick swipe on the
// next.
class HorizontalScrollSnap final : public Component, public IBeginDrag, public IDrag, public IEndDrag {
 public:
  Signal<int> OnScreenCentered;  // whenever the current page changes

  int CurrentScreen() const { return currentScreen; }
  bool Scrolling() const { return gliding; }
  void SetStartingScreen(int screenIndex, int scrollFromIndex = -1);  // for the next Refresh; -1: it is simply there
  void Refresh();                                                     // after pages have come or gone
  void SetScreen(int index);
  void ScrollTo(int index);
  Task<> ScrollToCoroutine(int index);
  void NextScreen() { ScrollTo(currentScreen + 1); }
  void PreviousScreen() { ScrollTo(currentScreen - 1); }

  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent&) override {}
  void OnEndDrag(PointerEvent& event) override;
  void OnEnabled() override { Refresh(); }
  void OnStarted() override;
  void OnUpdate() override;

 private:
  ScrollView& View() const { return *GetComponent<ScrollView>(); }
  float Place() const { return View().content->AnchoredPosition().x; }
  Vec2 Widths() const;  // of the content and of the window onto it
  void Measure();
  void MoveTo(float place);
  int CalculateCurrentScreen() const;
  void SetCurrentScreen(int index);

  Ref<Transform> Pagination;  // of one toggle for each page
  Ref<UIButton> NextButton, PrevButton;
  bool UseFastSwipe = true;
  float FastSwipeThreshold = 100;  // units

  std::vector<float> positions{0};  // of the content, for each page
  Vec2 measuredWidths;
  int currentScreen = -1, startingScreen = 0, scrollFromScreen = -1;
  bool gliding = false;
  float dragStartPlace = 0;
  double dragStartTime = 0;

 public:
  using Authored =
      Fields<Component, &HorizontalScrollSnap::Pagination, &HorizontalScrollSnap::NextButton,
             &HorizontalScrollSnap::PrevButton, &HorizontalScrollSnap::UseFastSwipe,
             &HorizontalScrollSnap::FastSwipeThreshold>;
};

}  // namespace lumaro
