#pragma once
#include "core/tasks/TaskRunner.h"
#include "model/config/game.fwd.h"

namespace lumaro {

namespace logic {
class UserBasicInfo;
class UserGrades;
}  // namespace logic

// Opens the player's mail program with a message to the support, which contains the player and the device. The same
// facts and the last log lines are sent to the log collector. The mail contains the number of that record.
class ContactCustomerSupport final : public Object {
 public:
  void SendMessageToCustomerSupport(Callback<> onComplete = {}) {
    coroutineRunner->StartCoroutine(Send(std::move(onComplete)));
  }
  std::string GetCsEmail() const;

  // Returns an empty text if `text` is empty.
  static std::string URLPart(std::string_view prefix, std::string_view text);
  using Facts = std::vector<std::pair<std::string, std::string>>;
  static std::string DoReplacements(const std::string& input, const Facts& facts);  // replaces "[name]" by its value

 private:
  Task<> Send(Callback<> onComplete);
  Facts GetFacts() const;

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserBasicInfo> userBasicInfo;
  Inject<logic::UserGrades> userGrades;
};

}  // namespace lumaro
