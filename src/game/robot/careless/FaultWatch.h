#pragma once
#include "core/logging/LogRing.h"

namespace lumaro {

// Watches a running game for faults. Each check throws an Error that describes the fault.
class FaultWatch {
 public:
  // Call this after every frame. It finds errors in the log, which include every error popup, input that stays locked,
  // and a closed dialog that still counts as open.
  void CheckFrame(float seconds);
  // Call this before every step. It finds a game in which nothing can be touched for a minute, or whose screens do not
  // change for hundreds of steps.
  void CheckStep(bool canTouch, const std::vector<std::string>& screens);
  // Call this when the game may get no answer from its server. For a number of steps, it may then say that it cannot
  // reach its server, and may let the player wait longer.
  void ExpectUnreachableServer(int steps) { stepsWithUnreachableServer = std::max(stepsWithUnreachableServer, steps); }
  bool ExpectsUnreachableServer() const { return stepsWithUnreachableServer > 0; }
  // Call this when the game has ended and started again.
  void StartAgain();

 private:
  void CheckLog();
  bool IsExpected(const LogEntry& error) const;
  float LongestHelplessSeconds() const;

  std::shared_ptr<LogRing> log;
  int nextLine = 0;
  float secondsLocked = 0;
  float secondsDialogMissing = 0;
  float secondsSinceTouchable = 0;
  std::vector<std::string> lastScreens;
  int stepsOnSameScreens = 0;
  int stepsWithUnreachableServer = 0;
};

std::string CommaSeparated(const std::vector<std::string>& names);

}  // namespace lumaro
