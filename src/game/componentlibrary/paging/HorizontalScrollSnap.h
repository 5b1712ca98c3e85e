#pragma once
#include "engine/ui/ScrollView.h"

namespace lumaro {

class UIButton;

// Makes pages of a scroll view on the same object. Each active child of the content is a page. After a drag, the view
// moves to the nearest page. After a quick swipe, it moves to the next one.
class HorizontalScrollSnap final : public Component, public IBeginDrag, public IDrag, public IEndDrag {
 public:
  // Fired when the current page changes, when a drag begins, and when the view has reached a page.
  Signal<int> OnScreenCentered;

  int CurrentScreen() const { return currentScreen; }
  bool Scrolling() const { return gliding; }
  // Takes effect in the next Refresh; scrollFromIndex -1: without scrolling.
  void SetStartingScreen(int screenIndex, int scrollFromIndex = -1);
  void Refresh();  // call this after pages were added or removed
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
  Vec2 Widths() const;  // the widths of the content and of the viewport
  void Measure();
  void MoveTo(float place);
  int CalculateCurrentScreen() const;
  void ChangeScreen(int index);
  void AnnounceScreen(int index);  // tells the listeners, even if it is the current page already

  Ref<Transform> Pagination;  // has one Toggle for each page
  Ref<UIButton> NextButton, PrevButton;
  bool UseFastSwipe = true;
  float FastSwipeThreshold = 100;  // units

  std::vector<float> positions{0};  // the content's position for each page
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
