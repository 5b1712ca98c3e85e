#pragma once
#include "core/callbacks/Signal.h"
#include "core/tasks/TaskRunner.h"

namespace lumaro {

namespace logic {
class Transaction;
}
class WriteAccessGameService;

// Sends every reward and purchase to the server at once. Other commands wait for some seconds. So the player keeps what
// a screen presents, even if the system ends the app in the next moment.
class RewardSending final : public Object {
 public:
  void OnInjected() override;

 private:
  Task<> SendInNextFrame();  // the command is queued after its transaction is announced

  Inject<ICoroutineRunner> runner;
  Inject<Signal<Ref<logic::Transaction>>> transactions;
  Inject<WriteAccessGameService> gameService;
};

}  // namespace lumaro
