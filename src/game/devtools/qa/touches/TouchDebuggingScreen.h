#pragma once
#include "engine/input/TouchSource.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

class OverlayWidget;
class SwayText;
class TouchDebuggingInputListener;
class TouchDebuggingTouchElement;
struct TouchInput;

// Shows touches as the game receives them. There is a marker for each of five fingers, a marker for each of the last
// five lifted fingers, and the largest latency so far. The colour of the background shows how many fingers had an event
// in this frame.
class TouchDebuggingScreen final : public UIScreen {
 public:
  static constexpr int MaxNumTouchObjects = 5;

  void CloseAndDestroy();
  void HideBackground();                   // hides the background of the overlay widget
  double GetTimeDelta(double time) const;  // ms between this time and the touch time of the current frame

  BackKey OnBackKey() override { return CloseOnBackKey(); }
  void OnInjected() override;
  void OnUpdate() override;
  void OnLateUpdate() override;
  void OnDestroyed() override;

 private:
  using Markers = std::vector<Ref<TouchDebuggingTouchElement>>;
  Markers MakeMarkers(const Ref<TouchDebuggingTouchElement>& prefab);
  void OnTouch(TouchInput& touch, TouchPhase phase);

  Ref<TouchDebuggingTouchElement> touchObjectPrefab, endObjectPrefab;
  Ref<Image> background;
  Color defaultBackgroundColour, oneTouchBackgroundColour, twoTouchBackgroundColour, moreTouchesBackgroundColour;
  Ref<SwayText> timeText, lateTimeText;
  Ref<OverlayWidget> widget;

  Markers touchObjects, endedObjects;
  std::vector<int> activeTouches;  // fingers that had an event in this frame
  int nextEndedObjectInt = 0;
  int touchUpdateIndex = 0;
  double startingTime = 0, updateTime = 0;  // ms, on the clock of the touches
  double maxTimeDelta = 0;                  // seconds
  Ref<TouchDebuggingInputListener> touchListener;

 public:
  using Self = TouchDebuggingScreen;
  using Authored =
      Fields<UIScreen, &Self::touchObjectPrefab, &Self::endObjectPrefab, &Self::background,
             &Self::defaultBackgroundColour, &Self::oneTouchBackgroundColour, &Self::twoTouchBackgroundColour,
             &Self::moreTouchesBackgroundColour, &Self::timeText, &Self::lateTimeText, &Self::widget>;
};

}  // namespace lumaro
