#pragma once

namespace lumaro {

struct NativeUtils {
  static void OpenApplicationSettings();  // only writes to the log on this platform
};

// Keeps the game's window from being shown over the lock screen. The window is changed only once.
class AndroidPasswordLockFixer {
 public:
  static void FixIssue(int errorCodeToUse);  // failures are logged with the error code of the latest call

 private:
  static inline Static<bool> hasApplied;
  static inline Static<int> errorCode;
};

}  // namespace lumaro
