#pragma once
#include <deque>

#include "engine/input/TouchSource.h"
#include "engine/scene/RectTransform.h"

namespace lumaro {

class GameCanvas;
class SwayText;

// A marker that follows one finger and lists its last touch events. When there are no more events, it fades out.
class TouchDebuggingTouchElement final : public Component {
 public:
  static constexpr float FadeDuration = 0.5f;    // seconds
  static constexpr std::size_t kMostLines = 45;  // these reach from the lowest finger to the top of the screen

  void Initialise(int touchIndex);
  // `offsetFromTime` is the touch's latency in seconds. `position` is in screen pixels.
  void UpdateWithTouch(TouchPhase touchPhase, int commandIndex, double offsetFromTime, Vec3 position);
  bool InGraveyard() const { return inGraveyard; }
  void OnUpdate() override;

 private:
  void AddLine(std::string line);
  void MoveToGraveyard();
  void SetRenderedInactive(bool inactive);
  void UpdateOpacity();

  Inject<GameCanvas> gameCanvas;
  Ref<SwayText> touchNumberText, touchStateText;
  Ref<CanvasGroup> canvasGroup;
  std::vector<Ref<Graphic>> tintables;
  std::deque<std::string> activeLogs;
  float inactiveTimer = 0;  // seconds
  bool updatedThisFrame = false;
  bool renderedInactive = true;
  bool inGraveyard = false;

 public:
  using Self = TouchDebuggingTouchElement;
  using Authored =
      Fields<Component, &Self::touchNumberText, &Self::touchStateText, &Self::canvasGroup, &Self::tintables>;
};

std::string WithThreeDecimals(double seconds);  // "0.004"

}  // namespace lumaro
