#pragma once
#include "engine/input/TouchSource.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

class OverlayWidget;
class SwayText;
class TouchDebuggingInputListener;
class TouchDebuggingTouchElement;
struct TouchInput;

// Shows touches as the game receives them: a marker for each of five fingers, one for each of the last five lifts, and
// the largest latency so far. The background's colour tells how many fingers had an event in this frame.
class TouchDebuggingScreen final : public UIScreen {
 public:
  static constexpr int MaxNumTouchObjects = 5;

  void CloseAndDestroy();
  void HideBackground();                   // of the overlay widget
  double GetTimeDelta(double time) const;  // from this frame's touch time, in ms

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
  std::vector<int> activeTouches;  // the fingers that had an event in this frame
  int nextEndedObjectInt = 0;
  int touchUpdateIndex = 0;
  double startingTime = 0, updateTime = 0;  // ms, on the touches' clock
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
