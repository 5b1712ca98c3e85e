/*
 * Keeps one marker's text, position and opacity in step with its finger. UpdateWithTouch brings
 * the marker back and resets the timer, and OnUpdate lets it fade once a frame passes without an
 * event. After the fade the marker waits in the graveyard, where OnUpdate leaves it alone until
 * the next touch.
 */
#include "game/devtools/qa/touches/TouchDebuggingTouchElement.h"

#include <charconv>

#include "core/time/FrameClock.h"
#include "engine/ui/CanvasGroup.h"
#include "game/text/SwayText.h"
#include "game/ui/screens/GameCanvas.h"

namespace lumaro {

std::string WithThreeDecimals(double seconds) {
  char digits[32];
  const auto [end, error] = std::to_chars(std::begin(digits), std::end(digits), seconds, std::chars_format::fixed, 3);
  // A number too long for the buffer, such as 1e40 with its 41 digits, makes to_chars report an
  // error, and then Concat writes it instead.
  return error == std::errc() ? std::string(digits, end) : Concat(seconds);
}

void TouchDebuggingTouchElement::Initialise(int touchIndex) {
  touchNumberText->SetLocalisedText(Concat(touchIndex));
  // The old text stays in touchStateText until the next AddLine, but the marker is invisible until
  // then.
  activeLogs.clear();
  MoveToGraveyard();
}

// Also makes the marker invisible, because in some canvas modes this position can be on the screen.
void TouchDebuggingTouchElement::MoveToGraveyard() {
  Placement()->SetPosition({1000, 1000, 1000});
  canvasGroup->SetAlpha(0);
  inGraveyard = true;
}

void TouchDebuggingTouchElement::UpdateWithTouch(
    TouchPhase touchPhase, int commandIndex, double offsetFromTime, Vec3 position) {
  // A new touch starts a new list, while moves and the lift add to the present one.
  if (touchPhase == TouchPhase::Began) activeLogs.clear();
  AddLine(Concat("[", commandIndex, "]", EnumName(touchPhase), " ", WithThreeDecimals(offsetFromTime), "\n"));
  Placement()->SetPosition(gameCanvas->ScreenToWorldPoint(position));
  Placement()->SetLocalPosition({Placement()->LocalPosition().xy(), 0});  // exactly in the plane of the canvas
  inactiveTimer = 0;
  updatedThisFrame = true;
  inGraveyard = false;
  SetRenderedInactive(false);
  UpdateOpacity();
}

void TouchDebuggingTouchElement::AddLine(std::string line) {
  activeLogs.push_back(std::move(line));
  if (activeLogs.size() > kMostLines) activeLogs.pop_front();
  std::string text;
  for (const std::string& each : activeLogs) text += each;
  touchStateText->SetLocalisedText(text);
}

void TouchDebuggingTouchElement::OnUpdate() {
  // The exchange comes first so that the flag is cleared in any case. An event therefore spares
  // the marker one update. A finger that rests without events fades like a lifted one.
  if (std::exchange(updatedThisFrame, false) || inGraveyard) return;
  inactiveTimer += FrameClock::Current().DeltaTime();
  SetRenderedInactive(true);
  UpdateOpacity();
  if (inactiveTimer > FadeDuration) MoveToGraveyard();
}

void TouchDebuggingTouchElement::SetRenderedInactive(bool inactive) {
  // The tints are set only on a change. The field starts as true, so the first touch does set
  // them.
  if (std::exchange(renderedInactive, inactive) == inactive) return;
  for (const Ref<Graphic>& graphic : tintables) graphic->SetTint({0, 0, 0, inactive ? 0.3f : 1});
}

void TouchDebuggingTouchElement::UpdateOpacity() {
  // After 0.25 s without events the opacity is 1 - 0.25 / 0.5 = 0.5. The clamp covers the last
  // step, which can pass FadeDuration.
  canvasGroup->SetAlpha(std::clamp(1 - inactiveTimer / FadeDuration, 0.0f, 1.0f));
}

}  // namespace lumaro
