/*
 * Decides whether the finger on a held note makes the flick that ends it. Begin ties the flick to
 * one finger; DragUpdate then answers while that finger moves, and DragEnd when it is lifted. The
 * time window is only stored here and never compared with the song time, so the owner has to call
 * Open. Until then DragUpdate refuses each movement.
 */
#include "game/rhythmgame/notes/ClosingFlick.h"

#include "core/text/Decimals.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/TouchInput.h"
#include "logic/beatmaps/InteractionDataExtensions.h"

namespace lumaro {

static constexpr const char* kChannel = "Interaction";

static std::string Loggable(Vec3 position) { return Concat(Decimals(position.x, 2), ",", Decimals(position.y, 2)); }
static int Loggable(int number) { return number; }
static const char* Loggable(const char* text) { return text; }

void ClosingFlick::Setup(const InteractionInfo& info) {
  flick =
      InteractionUtils::CalculateFlickData(logic::GetSanitisedFlickDirection(*info.Data, featureFlags), *gameConfig);
  // The window lies evenly around the end of the note: an end at 10 s with a half time of 0.2 s
  // gives 9.8 s to 10.2 s. MoveWindow shifts the start and keeps the length.
  hitZoneStart = info.EndExecuteTime - info.HalfTimeForScoring;
  length = 2 * info.HalfTimeForScoring;
}

void ClosingFlick::MoveWindow(double start) { hitZoneStart = start; }

// Does nothing without verbose input logging, because a moving finger would log a line in each frame.
template <class... Parts>
void ClosingFlick::Log(const Parts&... parts) const {
  if (*InteractionUtils::VerboseInputLogging) Logger::LogCh(kChannel, noteKind, Loggable(parts)...);
}

void ClosingFlick::Begin(const TouchInput& touch) {
  touchFingerId = touch.FingerId;
  cachedStartPosition = touch.LastPosition;
  carried = {};
  Log("HandleTouchStarted with finger", touch.FingerId, "at position", touch.LastPosition);
}

bool ClosingFlick::IsOwnDragUpdate(const TouchInput& touch) const {
  if (touch.FingerId == touchFingerId) return true;
  Log("OnDragUpdate ignored because different finger", touch.FingerId, "to touchFingerId", touchFingerId);
  return false;
}

bool ClosingFlick::IsOwnDragEnd(const TouchInput& touch, bool logicComplete) const {
  Log("OnDragEnd");
  if (!logicComplete && touch.FingerId == touchFingerId) return true;
  Log("OnDragEnd ignored because different finger", touch.FingerId, "to touchFingerId", touchFingerId);
  return false;
}

void ClosingFlick::TouchEnd() const { Log("OnTouchEnd but we don't actually handle this"); }

Vec3 ClosingFlick::From(const TouchInput& touch) const {
  // With the setting on, only movement since the cached position counts. With it off, the swipe is
  // measured from where the touch began.
  return gameInteractionData->HoldSwipeBugFix() ? cachedStartPosition : touch.StartPosition;
}

bool ClosingFlick::IsSwipe(Vec3 from, Vec3 to) const {
  return InteractionUtils::DidFlickHappen(from, to, flick, gameInteractionData->ScreenDpi(), *gameConfig);
}

bool ClosingFlick::DragUpdate(const TouchInput& touch) {
  if (!isOpen) {
    // While the window is closed, the start follows the finger, so the swipe is later measured
    // from the last position before opening. That position already contains the carried distance,
    // which is why it goes back to zero.
    cachedStartPosition = touch.LastPosition;
    carried = {};
    Log("OnDragUpdate ignored because not in flick zone");
    return false;
  }
  // Movement that only followed the path must not look like a swipe. With a start at x = 100, 30
  // pixels carried and the finger at 140, only 10 pixels count.
  const Vec3 from = From(touch) + carried;
  const bool flicked = IsSwipe(from, touch.LastPosition);
  Log(flicked ? "Is Swipe during OnDragUpdate" : "is not yet a swipe during OnDragUpdate", from, "->",
      touch.LastPosition);
  return flicked;
}

// If the finger is lifted, its whole movement counts as the swipe, also the part that followed the path.
bool ClosingFlick::DragEnd(const TouchInput& touch) {
  Vec3 from = From(touch);
  // Either measure is enough. With a start at 100, 30 pixels carried and the finger at 90, the
  // movement is 10 pixels to the left by the first and 40 by the second.
  bool flicked = IsSwipe(from, touch.LastPosition) || IsSwipe(from + carried, touch.LastPosition);
  Log(flicked ? "Is Swipe!" : "Not Swipe!", from, "->", touch.LastPosition);
  return flicked;
}

}  // namespace lumaro
