#include "game/robot/careless/FaultWatch.h"

#include "game/app/contexts/AppContext.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/screens/GameCanvas.h"
#include "logic/platform/ErrorCodes.h"

namespace lumaro {

static constexpr float kLongestHelplessSeconds = 60;
static constexpr float kLongestWithoutServerSeconds = 180;  // each silent call takes a minute
static constexpr int kMostStepsOnSameScreens = 400;

std::string CommaSeparated(const std::vector<std::string>& names) {
  std::string text;
  for (const std::string& name : names) text += Concat(text.empty() ? "" : ", ", name);
  return text;
}

static constexpr std::string_view kEndOfSession = "Error incident: ";

// Errors that a player can cause. A logged message begins with the text.
static constexpr struct {
  int errorCode;
  std::string_view text;
} kExpected[] = {
    // An ad totaliser that is not shown expires, and the next one begins.
    {logic::ErrorCodes::AdTotaliserInInvalidState, "Ad totaliser is in invalid state - cannot be shown."},
    // A gift can be a box of cards for a player who already has all its songs.
    {logic::ErrorCodes::Cards_NothingToGive, "We were not able to find any card boxes to give"},
    // The player asked for the deletion of the account and can still cancel it.
    {119, kEndOfSession},
};

bool FaultWatch::IsExpected(const LogEntry& error) const {
  constexpr int kNoConnection = 110;
  if (error.errorCode == kNoConnection) return stepsWithUnreachableServer > 0;
  constexpr int kPaymentSystemError = 8406;  // expected if the connection was lost during a request to the store
  if (error.errorCode == kPaymentSystemError) return error.message.find("Payments Offline") != std::string::npos;
  return std::ranges::any_of(kExpected, [&](const auto& expected) {
    return error.errorCode == expected.errorCode && error.message.starts_with(expected.text);
  });
}

float FaultWatch::LongestHelplessSeconds() const {
  return stepsWithUnreachableServer > 0 ? kLongestWithoutServerSeconds : kLongestHelplessSeconds;
}

void FaultWatch::StartAgain() {
  const int steps = stepsWithUnreachableServer;
  *this = {};
  ExpectUnreachableServer(steps);
}

void FaultWatch::CheckFrame(float seconds) {
  CheckLog();
  secondsSinceTouchable += seconds;
  if (!AppContext::Exists()) return;
  const auto* locker = AppContext::Instance().Container()->Resolve<InteractionLocker>();
  secondsLocked = locker && locker->Locked() ? secondsLocked + seconds : 0;
  if (secondsLocked > LongestHelplessSeconds())
    throw Error(Concat("Input has been locked for a minute, by: ", CommaSeparated(locker->Debug_GetLockIds())));

  const auto* canvas = AppContext::Instance().Container()->Resolve<GameCanvas>();
  const bool isDialogMissing = canvas && canvas->ShowingDialogs() && !canvas->HasActiveDialogLayerChildren();
  secondsDialogMissing = isDialogMissing ? secondsDialogMissing + seconds : 0;
  if (secondsDialogMissing > kLongestHelplessSeconds)
    throw Error("A dialog has closed, but has counted as open for a minute");
}

void FaultWatch::CheckStep(bool canTouch, const std::vector<std::string>& screens) {
  stepsWithUnreachableServer = std::max(0, stepsWithUnreachableServer - 1);
  if (canTouch) secondsSinceTouchable = 0;
  if (secondsSinceTouchable > LongestHelplessSeconds()) throw Error("There has been nothing to touch for a minute");

  stepsOnSameScreens = screens == lastScreens ? stepsOnSameScreens + 1 : 0;
  lastScreens = screens;
  if (stepsOnSameScreens > kMostStepsOnSameScreens) throw Error("No step leads away from these screens");
}

void FaultWatch::CheckLog() {
  if (Logger::Ring() != log) {  // the game creates its own log early in the start
    log = Logger::Ring();
    nextLine = 0;
  }
  if (log && log->GetLatestIndex() + 1 < nextLine) nextLine = 0;  // the developers' console has cleared it
  for (; log && nextLine <= log->GetLatestIndex(); ++nextLine) {
    const std::optional<LogEntry> line = log->FindLogLine(nextLine);
    if (line && line->level == LogLevel::Error && !IsExpected(*line))
      throw Error(Concat("Error ", line->errorCode, " was logged: ", line->message));
  }
}

}  // namespace lumaro
