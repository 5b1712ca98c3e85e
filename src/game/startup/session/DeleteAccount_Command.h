#pragma once
#include "core/injection/SignalCommand.h"
#include "game/app/events/DeleteAccount_Event.h"
#include "game/app/lifecycle/RestartEvent.h"

namespace lumaro {

class ILoginManager;
class LoadingScreenController;
class LoginDeletionHandler;

// Asks the server to delete the account, and restarts the session. The next login shows whether the account was
// deleted.
class DeleteAccount_Command final : public SignalCommand<DeleteAccount_Event> {
 public:
  void Execute(const DeleteAccount_Event&) override { coroutineRunner->StartCoroutine(RequestDeletion()); }

 private:
  Task<> RequestDeletion();

  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<ILoginManager> loginManager;
  Inject<LoadingScreenController> loadingScreenController;
  Inject<LoginDeletionHandler> loginDeletionHandler;
  Inject<Signal<RestartEvent>> restart;
};

}  // namespace lumaro
