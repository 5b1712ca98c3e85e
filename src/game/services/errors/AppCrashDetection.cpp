#include "game/services/errors/AppCrashDetection.h"

#include "core/logging/remote/LogstashLogger.h"
#include "core/time/Clock.h"
#include "core/time/DateUtils.h"
#include "engine/app/SystemInfo.h"
#include "game/app/contexts/PauseResumeOrRestartEvent.h"
#include "game/app/device/AppContextFeatureFlags.h"
#include "game/services/errors/AndroidVitals.h"
#include "logic/features/FeatureFlags.h"

namespace lumaro {

static constexpr int kHardCrash = 5, kHang = 27, kCrashToldBySystem = 28;  // error codes
static constexpr float kCollectorStarts = 1;                               // seconds until the log collector is ready

static int NowInSeconds() { return DateUtils::DateTimeToUnixSecs(SystemClock::Read()); }

void AppCrashDetection::OnInjected() {
  pauseResumeOrRestart->Add(this, &AppCrashDetection::OnPauseResumeOrRestart);
  const Activity last{
      prefs->GetString(KEY_ACTIVITY_NAME, ""), NowInSeconds() - prefs->GetInt(KEY_ACTIVITY_TIME_SECS, 0)};
  if (!SendIfAndroidANRCrashFound(last)) SendIfCrashedLastTime(last);
  MarkUserActivity("startup");
}

// ---- The stored activity

void AppCrashDetection::MarkUserActivity(const std::string& activityName) {
  if (paused) return;
  prefs->SetString(KEY_ACTIVITY_NAME, activityName);
  prefs->SetInt(KEY_ACTIVITY_TIME_SECS, NowInSeconds());
  prefs->Save();
}

void AppCrashDetection::MarkAppPausedOrEnded() {
  if (std::exchange(paused, true) || !prefs) return;
  prefs->DeleteKey(KEY_ACTIVITY_NAME);
  prefs->DeleteKey(KEY_ACTIVITY_TIME_SECS);
  prefs->Save();
}

void AppCrashDetection::OnPauseResumeOrRestart(const PauseResumeOrRestartEvent& event) {
  if (event.Action == PauseResumeOrRestart::Paused) MarkAppPausedOrEnded();
  else paused = false;
}

// ---- The previous run

bool AppCrashDetection::SendIfAndroidANRCrashFound(const Activity& last) {
  if (!featureFlags->FeatureFlags().LogAndroidAppExitInfo()) return false;
  using enum AndroidAppExitReasonType;
  const std::optional<AndroidAppExitReason> exit = AndroidVitals::GetAppExitReason();
  const AndroidAppExitReasonType reason = exit ? exit->ReasonCode : REASON_UNKNOWN;
  if (reason != REASON_CRASH && reason != REASON_CRASH_NATIVE && reason != REASON_ANR) return false;
  Logger::WarnCh("Game", exit->ToString());
  StartCoroutine(
      Report("Android Exit Info: " + exit->ToString(), last, reason == REASON_ANR ? kHang : kCrashToldBySystem));
  return true;
}

void AppCrashDetection::SendIfCrashedLastTime(const Activity& last) {
  if (last.name.empty()) return;
  const bool isIgnored = last.secondsAgo > IgnoreAfterSeconds;
  Logger::WarnCh("Game", Concat("Crash detected! Session was from ", last.secondsAgo,
                                " seconds ago. Last activity was ", last.name, isIgnored ? " - IGNORED." : ""));
  if (!isIgnored) StartCoroutine(Report("Hard crash detected @ " + last.name, last, kHardCrash));
}

Task<> AppCrashDetection::Report(std::string message, Activity last, int errorCode) {
  co_await Wait(kCollectorStarts);
  LogFields fields;
  fields["level"] = std::string("Error");
  if (!last.name.empty()) {
    fields["crashedScreen"] = last.name;
    fields["sessionSince"] = Concat(last.secondsAgo);
  }
  if (errorCode != kHardCrash) {
    fields["androidVersion"] = SystemInfo::OperatingSystem();
    fields["androidApi"] = Concat(SystemInfo::AndroidApiLevel());
  }
  if (auto collector = LogstashLogger::Instance())
    collector->SendWithStandardFields(message, std::move(fields), errorCode);
}

}  // namespace lumaro
