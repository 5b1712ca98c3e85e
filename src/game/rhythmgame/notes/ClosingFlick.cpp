#include "game/rhythmgame/notes/ClosingFlick.h"

#include "core/text/Decimals.h"
#include "game/rhythmgame/input/TouchInput.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "logic/beatmaps/InteractionDataExtensions.h"

namespace lumaro {

static constexpr const char* kChannel = "Interaction";

static std::string Text(Vec3 position) { return Concat(Decimals(position.x, 2), ",", Decimals(position.y, 2)); }

void ClosingFlick::Setup(const InteractionInfo& info) {
  flick =
      InteractionUtils::CalculateFlickData(logic::GetSanitisedFlickDirection(*info.Data, featureFlags), *gameConfig);
  hitZoneStart = info.EndExecuteTime - info.HalfTimeForScoring;
  length = 2 * info.HalfTimeForScoring;
}

void ClosingFlick::MoveWindow(double start) { hitZoneStart = start; }

void ClosingFlick::Begin(const TouchInput& touch) {
  cachedStartPosition = touch.LastPosition;
  carried = {};
  if (*InteractionUtils::VerboseInputLogging)
    Logger::LogCh(
        kChannel, noteKind, "HandleTouchStarted with finger", touch.FingerId, "at position", Text(touch.LastPosition));
}

Vec3 ClosingFlick::From(const TouchInput& touch) const {
  return gameInteractionData->HoldSwipeBugFix() ? cachedStartPosition : touch.StartPosition;
}

bool ClosingFlick::IsSwipe(Vec3 from, Vec3 to) const {
  return InteractionUtils::DidFlickHappen(from, to, flick, gameInteractionData->ScreenDpi(), *gameConfig);
}

bool ClosingFlick::DragUpdate(const TouchInput& touch) {
  if (!isOpen) {
    cachedStartPosition = touch.LastPosition;
    carried = {};
    return false;
  }
  Vec3 from = From(touch) + carried;
  if (!IsSwipe(from, touch.LastPosition)) return false;
  if (*InteractionUtils::VerboseInputLogging)
    Logger::LogCh(kChannel, noteKind, "Is Swipe during OnDragUpdate", Text(from), "->", Text(touch.LastPosition));
  return true;
}

// A finger that lifts on its way has meant it as the swipe.
bool ClosingFlick::DragEnd(const TouchInput& touch) {
  Vec3 from = From(touch);
  bool flicked = IsSwipe(from, touch.LastPosition) || IsSwipe(from + carried, touch.LastPosition);
  if (*InteractionUtils::VerboseInputLogging)
    Logger::LogCh(kChannel, noteKind, flicked ? "Is Swipe!" : "Not Swipe!", Text(from), "->", Text(touch.LastPosition));
  return flicked;
}

}  // namespace lumaro
