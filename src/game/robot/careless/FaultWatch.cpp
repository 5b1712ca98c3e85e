#include "game/robot/careless/FaultWatch.h"

#include "game/app/contexts/AppContext.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/ui/input/InteractionLocker.h"
#include "logic/platform/ErrorCodes.h"

namespace lumaro {

static constexpr float kLongestHelplessSeconds = 60;
static constexpr int kMostStepsOnSameScreens = 400;

std::string CommaSeparated(const std::vector<std::string>& names) {
  std::string text;
  for (const std::string& name : names) text += Concat(text.empty() ? "" : ", ", name);
  return text;
}

static constexpr int kAccountPendingDeletion = 119, kPaymentSystemError = 8406;

static bool IsExpected(const LogEntry& error) {
  using logic::ErrorCodes;
  switch (error.errorCode) {
    case ErrorCodes::AdTotaliserInInvalidState:  // an ad totaliser that is not shown expires, and the next one begins
    // A gift can be a box of cards for a player who already has all its songs.
    case ErrorCodes::Cards_NothingToGive:
    case kAccountPendingDeletion:  // the player asked for the deletion and can still cancel it
      return true;
    case kPaymentSystemError:  // the connection was lost during a request to the store
      return error.message.find("Payments Offline") != std::string::npos;
    default: return false;
  }
}

void FaultWatch::CheckFrame(float seconds) {
  CheckLog();
  secondsSinceTouchable += seconds;
  const auto* locker =
      AppContext::Exists() ? AppContext::Instance().Container()->Resolve<InteractionLocker>() : nullptr;
  secondsLocked = locker && locker->Locked() ? secondsLocked + seconds : 0;
  if (secondsLocked > kLongestHelplessSeconds)
    throw Error(Concat("Input has been locked for a minute, by: ", CommaSeparated(locker->Debug_GetLockIds())));
}

void FaultWatch::CheckStep(bool canTouch, const std::vector<std::string>& screens) {
  if (canTouch) secondsSinceTouchable = 0;
  if (secondsSinceTouchable > kLongestHelplessSeconds) throw Error("There has been nothing to touch for a minute");

  stepsOnSameScreens = screens == lastScreens ? stepsOnSameScreens + 1 : 0;
  lastScreens = screens;
  if (stepsOnSameScreens > kMostStepsOnSameScreens) throw Error("No step leads away from these screens");
}

void FaultWatch::CheckLog() {
  if (Logger::Ring() != log) {  // the game creates its own log early in the start
    log = Logger::Ring();
    nextLine = 0;
  }
  for (; log && nextLine <= log->GetLatestIndex(); ++nextLine) {
    const std::optional<LogEntry> line = log->FindLogLine(nextLine);
    if (line && line->level == LogLevel::Error && !IsExpected(*line))
      throw Error(Concat("Error ", line->errorCode, " was logged: ", line->message));
  }
}

}  // namespace lumaro
