#pragma once
#include "core/objects/ErrorIncident.h"

namespace lumaro {

class Report;

// A failure that the player has to be told about. ErrorHandling takes it.
class LumaroErrorIncident final : public Object, public IErrorIncident {
 public:
  // Without a message the player reads the text that the code has, or a general one.
  LumaroErrorIncident(int errorCode, std::string localizedMessage = {}, std::string debugMessage = {})
      : LocalizedMessage(std::move(localizedMessage)),
        IsCritical(errorCode != kNeverCritical),
        errorCode(errorCode),
        debugMessage(std::move(debugMessage)) {}
  // An incident that is no fault of the game, such as a lost connection: neither IsCritical nor LogAsError.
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

  std::string LocalizedMessage, LocalizedButtonText;  // ready for the player; without a button's text it says "OK"
  Ref<Report> BugReportToShare;                       // none in a full release
  // How its creator judges it. ErrorHandling logs every incident as an error and restarts, whatever these say.
  bool CanContinue = false;
  bool IsCritical = true;
  bool LogAsError = true;

 private:
  static constexpr int kNeverCritical = 20001;
  const int errorCode;
  const std::string debugMessage;
};

}  // namespace lumaro
