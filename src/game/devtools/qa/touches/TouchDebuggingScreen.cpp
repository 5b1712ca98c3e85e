/*
 * Turns the touches from the listener into markers, a latency and a background colour. OnInjected
 * builds two pools of markers and starts the listener. OnTouch then updates the markers and
 * collects the frame's fingers, and OnLateUpdate shows the result and empties that collection.
 */
#include "game/devtools/qa/touches/TouchDebuggingScreen.h"

#include "core/collections/ListQueries.h"
#include "engine/ui/Image.h"
#include "game/devtools/qa/touches/TouchDebuggingInputListener.h"
#include "game/devtools/qa/touches/TouchDebuggingTouchElement.h"
#include "game/text/SwayText.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/OverlayWidget.h"

namespace lumaro {

void TouchDebuggingScreen::OnInjected() {
  UIScreen::OnInjected();
  touchObjects = MakeMarkers(touchObjectPrefab);
  endedObjects = MakeMarkers(endObjectPrefab);
  touchListener = engineFactory->Instantiate<TouchDebuggingInputListener>();
  touchListener->Start({this, &TouchDebuggingScreen::OnTouch});
  // The clock counts milliseconds, so a start at 1234.7 becomes 1234.
  startingTime = std::floor(TouchSource::CurrentTouchTime());
  widget->SetCloseCallback({this, &TouchDebuggingScreen::CloseAndDestroy});
}

TouchDebuggingScreen::Markers TouchDebuggingScreen::MakeMarkers(const Ref<TouchDebuggingTouchElement>& prefab) {
  Markers markers;
  for (int i = 0; i < MaxNumTouchObjects; ++i) {
    markers.emplace_back(engineFactory->InstantiateFromPrefab(prefab, prefab->Placement()->Parent()));
    markers.back()->Initialise(i);
  }
  // The prefab stands in the screen itself, next to its copies, so it has to be hidden or it would
  // show as a sixth marker.
  prefab->Owner()->SetActive(false);
  return markers;
}

void TouchDebuggingScreen::OnDestroyed() {
  // The listener stays registered with the input controller until Stop, so it has to be stopped
  // with the screen.
  if (touchListener) touchListener->Stop();
  UIScreen::OnDestroyed();
}

void TouchDebuggingScreen::CloseAndDestroy() {
  Close({this, [this] { Destroy(Owner()); }});
}

void TouchDebuggingScreen::HideBackground() {
  widget->HideVisuals(/*hide=*/true);
  widget->Owner()->SetActive(false);
}

double TouchDebuggingScreen::GetTimeDelta(double time) const { return std::abs(updateTime - time); }

void TouchDebuggingScreen::OnTouch(TouchInput& touch, TouchPhase phase) {
  maxTimeDelta = std::max(maxTimeDelta, touch.LastSystemTimeDelta);
  // GetSafe gives null for a finger outside the pool, such as index 5. That finger still counts
  // for the latency, the lifts and the background.
  if (const Ref<TouchDebuggingTouchElement> marker = GetSafe(touchObjects, touch.FingerId))
    marker->UpdateWithTouch(phase, touchUpdateIndex, touch.LastSystemTimeDelta, touch.LastPosition);
  if (phase == TouchPhase::Ended || phase == TouchPhase::Canceled) {
    // The lifts use their pool as a ring: after slot 4 comes slot 0, so a sixth lift replaces the
    // first. Initialise drops the old lines and writes the finger's number, which can differ from
    // the slot's.
    TouchDebuggingTouchElement& lift = *endedObjects[nextEndedObjectInt];
    lift.Initialise(touch.FingerId);
    lift.UpdateWithTouch(phase, touchUpdateIndex, touch.LastSystemTimeDelta, touch.LastPosition);
    nextEndedObjectInt = (nextEndedObjectInt + 1) % MaxNumTouchObjects;
  }
  // A finger with several events in one frame counts once.
  if (IndexOf(activeTouches, touch.FingerId) < 0) activeTouches.push_back(touch.FingerId);
  // One counter serves all fingers, so the numbers give the order of events across markers.
  ++touchUpdateIndex;
}

void TouchDebuggingScreen::OnUpdate() {
  updateTime = TouchSource::CurrentTouchTime();
  timeText->SetLocalisedText(WithThreeDecimals(GetTimeDelta(startingTime) / 1000));
}

void TouchDebuggingScreen::OnLateUpdate() {
  lateTimeText->SetLocalisedText(WithThreeDecimals(maxTimeDelta));
  const Color colours[] = {
      defaultBackgroundColour, oneTouchBackgroundColour, twoTouchBackgroundColour, moreTouchesBackgroundColour};
  // Three or more fingers share the last colour: 5 fingers give min(5, 3) = 3.
  background->SetTint(colours[std::min(activeTouches.size(), std::size(colours) - 1)]);
  // Without this the fingers of earlier frames would still count, and the background would not
  // return to its default.
  activeTouches.clear();
}

}  // namespace lumaro
