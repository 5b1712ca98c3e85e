#pragma once
#include "core/logging/LogRing.h"

namespace lumaro {

// Watches a running game for what no player should meet. Each check throws an Error that describes the fault.
class FaultWatch {
 public:
  // After every frame: an error in the log (which includes every error popup), or input that stays locked.
  void CheckFrame(float seconds);
  // Before every step: nothing to touch for a minute, or no way to another screen for hundreds of steps.
  void CheckStep(bool canTouch, const std::vector<std::string>& screens);

 private:
  void CheckLog();

  std::shared_ptr<LogRing> log;
  int nextLine = 0;
  float secondsLocked = 0;
  float secondsSinceTouchable = 0;
  std::vector<std::string> lastScreens;
  int stepsOnSameScreens = 0;
};

std::string CommaSeparated(const std::vector<std::string>& names);

}  // namespace lumaro
