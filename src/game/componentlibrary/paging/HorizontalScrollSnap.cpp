#include "game/componentlibrary/paging/HorizontalScrollSnap.h"

#include "core/tasks/Waiting.h"
#include "engine/ui/Toggle.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

static constexpr double kLongestSwipe = 0.5;  // seconds
static constexpr float kGlide = 10;           // the share of the remaining distance per second

void HorizontalScrollSnap::OnStarted() {
  if (NextButton) NextButton->AddListener({this, &HorizontalScrollSnap::NextScreen});
  if (PrevButton) PrevButton->AddListener({this, &HorizontalScrollSnap::PreviousScreen});
  Refresh();
}

void HorizontalScrollSnap::SetStartingScreen(int screenIndex, int scrollFromIndex) {
  startingScreen = screenIndex;
  scrollFromScreen = scrollFromIndex;
}

Vec2 HorizontalScrollSnap::Widths() const {
  const ScrollView& view = View();
  return {view.content->Rect().width, (view.viewport ? *view.viewport : *As<RectTransform>(Placement())).Rect().width};
}

void HorizontalScrollSnap::Measure() {
  ScrollView& view = View();
  measuredWidths = Widths();
  const float before = Place();
  const auto pages =
      std::ranges::count_if(view.content->Children(), [](Transform* page) { return page->Owner()->ActiveSelf(); });
  positions.clear();
  for (int page = 0; page == 0 || page < pages; ++page) {
    view.SetNormalizedPosition(
        {page == 0 ? 0 : static_cast<float>(page) / static_cast<float>(pages - 1), view.NormalizedPosition().y});
    positions.push_back(Place());
  }
  MoveTo(before);
}

void HorizontalScrollSnap::Refresh() {
  Measure();
  currentScreen = -1;
  SetScreen(scrollFromScreen >= 0 ? scrollFromScreen : startingScreen);
  if (scrollFromScreen >= 0) ScrollTo(startingScreen);
}

void HorizontalScrollSnap::AnnounceScreen(int index) {
  currentScreen = index;
  for (int page = 0;
       Toggle * bullet : Pagination ? Pagination->Owner()->GetComponentsInChildren<Toggle>() : std::vector<Toggle*>())
    bullet->SetIsOn(page++ == index);
  OnScreenCentered.Dispatch(index);
}

void HorizontalScrollSnap::ChangeScreen(int index) {
  index = std::clamp(index, 0, static_cast<int>(positions.size()) - 1);
  if (index != currentScreen) AnnounceScreen(index);
}

void HorizontalScrollSnap::SetScreen(int index) {
  ChangeScreen(index);
  gliding = false;
  MoveTo(positions[currentScreen]);
}

void HorizontalScrollSnap::ScrollTo(int index) {
  ChangeScreen(index);
  gliding = Place() != positions[currentScreen];
}

Task<> HorizontalScrollSnap::ScrollToCoroutine(int index) {
  ScrollTo(index);
  while (gliding && ActiveAndEnabled()) co_await NextFrame();
}

void HorizontalScrollSnap::MoveTo(float place) {
  View().StopMovement();
  View().content->SetAnchoredPosition({place, View().content->AnchoredPosition().y});
}

void HorizontalScrollSnap::OnUpdate() {
  if (Widths() != measuredWidths) {  // a layout group may set the sizes later, and the window can be resized
    Measure();
    if (gliding) ScrollTo(currentScreen);
    else SetScreen(currentScreen);
  }
  if (!gliding) return;
  const float target = positions[currentScreen], left = target - Place();
  const float step = std::max(1.0f, std::abs(left) * FrameClock::Current().DeltaTime() * kGlide);
  gliding = step < std::abs(left);
  MoveTo(gliding ? Place() + std::copysign(step, left) : target);
  if (!gliding) AnnounceScreen(currentScreen);
}

int HorizontalScrollSnap::CalculateCurrentScreen() const {
  return static_cast<int>(
      std::ranges::min_element(positions, {}, [this](float place) { return std::abs(place - Place()); }) -
      positions.begin());
}

void HorizontalScrollSnap::OnBeginDrag(PointerEvent&) {
  gliding = false;
  dragStartPlace = Place();
  dragStartTime = FrameClock::Current().Time();
  AnnounceScreen(CalculateCurrentScreen());
}

void HorizontalScrollSnap::OnEndDrag(PointerEvent&) {
  const float moved = Place() - dragStartPlace;
  const bool isSwipe =
      UseFastSwipe && FrameClock::Current().Time() - dragStartTime <= kLongestSwipe &&
      std::abs(moved) > FastSwipeThreshold;
  ScrollTo(isSwipe ? currentScreen + (moved < 0 ? 1 : -1) : CalculateCurrentScreen());
}

}  // namespace lumaro
