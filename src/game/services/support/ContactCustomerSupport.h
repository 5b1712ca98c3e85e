#pragma once
#include "core/tasks/TaskRunner.h"
#include "model/config.fwd.h"

namespace lumaro {

namespace logic {
class UserBasicInfo;
class UserGrades;
}  // namespace logic

// Opens the player's mail program with a message to us, which already says who writes, and on which device. The log
// collector gets the same facts and the last lines of the log, under a number that the mail carries.
class ContactCustomerSupport final : public Object {
 public:
  void SendMessageToCustomerSupport(Callback<> onComplete = {}) {
    coroutineRunner->StartCoroutine(Send(std::move(onComplete)));
  }
  std::string GetCsEmail() const;

  static std::string URLPart(std::string_view prefix, std::string_view text);  // empty for an empty text
  using Facts = std::vector<std::pair<std::string, std::string>>;
  static std::string DoReplacements(const std::string& input, const Facts& facts);  // "[name]" becomes its value

 private:
  Task<> Send(Callback<> onComplete);
  Facts GetFacts() const;

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserBasicInfo> userBasicInfo;
  Inject<logic::UserGrades> userGrades;
};

}  // namespace lumaro
