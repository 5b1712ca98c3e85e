#pragma once
#include "core/objects/ErrorIncident.h"

namespace lumaro {

class Report;

// A failure that the player has to be told about.
class LumaroErrorIncident final : public Object, public IErrorIncident {
 public:
  // Without a message the player reads the text that the code has, or a general one.
  LumaroErrorIncident(int errorCode, std::string localizedMessage = {}, std::string debugMessage = {})
      : errorCode(errorCode), LocalizedMessage(std::move(localizedMessage)), debugMessage(std::move(debugMessage)) {}
  int ErrorCode() const override { return errorCode; }
  const std::string& FriendlyMessage() const override { return LocalizedMessage; }
  const std::string& DebugMessage() const override { return debugMessage; }
  std::string ToString() const {
    return Concat(LocalizedMessage, " [errorCode= ", errorCode, ", DebugMessage= ", debugMessage, "]");
  }

 private:
  const int errorCode;

 public:
  std::string LocalizedMessage, LocalizedButtonText;  // ready for the player; without a button's text it says "OK"
  Ref<Report> BugReportToShare;                       // none in a full release

 private:
  const std::string debugMessage;
};

}  // namespace lumaro
