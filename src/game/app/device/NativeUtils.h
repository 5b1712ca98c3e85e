#pragma once

namespace lumaro {

struct NativeUtils {
  static void OpenApplicationSettings();  // only logs on this platform
};

// Keeps the game's window from showing over the lock screen. The window is changed once in a process.
class AndroidPasswordLockFixer {
 public:
  static void FixIssue(int errorCodeToUse);  // a failure is logged with the code that was given last

 private:
  static inline Static<bool> hasApplied;
  static inline Static<int> errorCode;
};

}  // namespace lumaro
