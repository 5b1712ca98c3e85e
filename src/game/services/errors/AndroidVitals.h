#pragma once

namespace lumaro {

// The values are those of the operating system.
enum class AndroidAppExitReasonType {
  REASON_UNKNOWN,
  REASON_EXIT_SELF,
  REASON_SIGNALED,
  REASON_LOW_MEMORY,
  REASON_CRASH,
  REASON_CRASH_NATIVE,
  REASON_ANR,
  REASON_INITIALIZATION_FAILURE,
  REASON_PERMISSION_CHANGE,
  REASON_EXCESSIVE_RESOURCE_USAGE,
  REASON_USER_REQUESTED,
  REASON_USER_STOPPED,
  REASON_DEPENDENCY_DIED,
  REASON_OTHER,
  REASON_FREEZER
};

enum class AndroidAppExitImportance {
  IMPORTANCE_FOREGROUND = 100,
  IMPORTANCE_FOREGROUND_SERVICE = 125,
  IMPORTANCE_PERCEPTIBLE_PRE_26 = 130,
  IMPORTANCE_TOP_SLEEPING_PRE_28 = 150,
  IMPORTANCE_CANT_SAVE_STATE_PRE_26 = 170,
  IMPORTANCE_VISIBLE = 200,
  IMPORTANCE_PERCEPTIBLE = 230,
  IMPORTANCE_SERVICE = 300,
  IMPORTANCE_TOP_SLEEPING = 325,
  IMPORTANCE_CANT_SAVE_STATE = 350,
  IMPORTANCE_CACHED = 400,
  IMPORTANCE_EMPTY = 500,
  IMPORTANCE_GONE = 1000
};

// The reason why the previous run of the app ended, as recorded by the operating system.
struct AndroidAppExitReason {
  AndroidAppExitReasonType ReasonCode{};
  std::string ReasonReadable, Details, Process;
  AndroidAppExitImportance Importance{};  // how visible the app was
  int Status = 0;                         // the exit status or the signal
  std::int64_t TimeStamp = 0;             // in milliseconds since 1970, UTC

  std::string ToString() const;
};

// Receives messages from the Java part of the app, on any thread.
struct EngineJavaCallbackMessageHandler {
  static void handleMessage(int code, const std::string& debugMessage);
};

struct AndroidVitals {
  // Only the first call in a process returns the record, so that no crash is reported twice.
  static std::optional<AndroidAppExitReason> GetAppExitReason();
  static bool IsErrorReason(const std::optional<AndroidAppExitReason>& exitReason);

  // To test the connection to the Java part of the app: it returns each message to the handler, which logs it. Without
  // a Java part, as on a desktop, these functions do nothing.
  static void CreateJavaToEngineCallbackClass();
  static void CallJavaToEngineCallbackClass(int code, const std::string& msg);
  static void DestroyJavaToEngineCallbackClass();
};

}  // namespace lumaro
