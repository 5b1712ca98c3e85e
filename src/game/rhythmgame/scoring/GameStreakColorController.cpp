#include "game/rhythmgame/scoring/GameStreakColorController.h"

#include "model/config/game.h"
#include "model/config/gameplay.h"

namespace lumaro {

void GameStreakColorController::SetStreakColor(const StreakColorData& newStreakData, bool instant) {
  const GameStreakColors& next = newStreakData.Colors();
  if (!instant && next.IsEqualTo(destinationStreakColors)) return;
  previousStreakColors = instant ? next : CurrentGameStreakColors();  // starts with the current colours on the screen
  destinationStreakColors = next;
  currentPercentOfStreakColor = instant ? 1 : 0;
  moving = !instant;
  if (instant) NotifyAll();
}

void GameStreakColorController::Update() {
  if (!moving) return;
  const auto& defaults = gameConfig->TopOfFunnelConfig->DefaultSongStreakColors;
  float duration = defaults ? defaults->TweenBetweenStreakColorsDuration : 0.5f;
  currentPercentOfStreakColor =
      duration > 0 ? std::min(1.f, currentPercentOfStreakColor + FrameClock::Current().DeltaTime() / duration) : 1;
  moving = currentPercentOfStreakColor < 1;
  NotifyAll();
}

void GameStreakColorController::NotifyAll() {
  const GameStreakColors now = CurrentGameStreakColors();
  listeners.Tell([&](IGameStreakColorsChangeListener& listener) { listener.GameStreakColorsChanged(now); });
}

void GameStreakColorController::AddChangeListener(IGameStreakColorsChangeListener* listener, bool notifyImmediately) {
  if (!listener) return;
  listeners.Add(listener);
  if (notifyImmediately) NotifyImmediately(*listener);
}

}  // namespace lumaro
