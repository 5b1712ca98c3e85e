#pragma once
#include "core/objects/ErrorIncident.h"

namespace lumaro {

class Report;

// An error that is shown to the player. Pass it to ErrorHandling.
class LumaroErrorIncident final : public Object, public IErrorIncident {
 public:
  // Without localizedMessage, the player reads the text for the error code, or a general text.
  LumaroErrorIncident(int errorCode, std::string localizedMessage = {}, std::string debugMessage = {})
      : LocalizedMessage(std::move(localizedMessage)),
        IsCritical(errorCode != kNeverCritical),
        errorCode(errorCode),
        debugMessage(std::move(debugMessage)) {}
  // Creates an error that the game has not caused, such as a lost connection. Its IsCritical and LogAsError are false.
  static Ref<LumaroErrorIncident> Expected(int errorCode, std::string localizedMessage = {}) {
    auto incident = New<LumaroErrorIncident>(errorCode, std::move(localizedMessage));
    incident->IsCritical = false;
    incident->LogAsError = false;
    return incident;
  }

  int ErrorCode() const override { return errorCode; }
  const std::string& FriendlyMessage() const override { return LocalizedMessage; }
  const std::string& DebugMessage() const override { return debugMessage; }
  std::string GetLogString() const {
    return Concat(LocalizedMessage, " [errorCode= ", errorCode, ", DebugMessage= ", debugMessage, "]");
  }
  std::string ToString() const { return GetLogString(); }

  std::string LocalizedMessage, LocalizedButtonText;  // in the player's language; an empty button text means "OK"
  Ref<Report> BugReportToShare;                       // null in a full release
  // The creator's opinion about the error. ErrorHandling ignores it: it logs an error and restarts the session.
  bool CanContinue = false;
  bool IsCritical = true;
  bool LogAsError = true;

 private:
  static constexpr int kNeverCritical = 20001;
  const int errorCode;
  const std::string debugMessage;
};

}  // namespace lumaro
