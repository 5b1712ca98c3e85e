#pragma once
#include "core/injection/SignalCommand.h"
#include "game/app/events/DeleteAccount_Event.h"
#include "game/app/lifecycle/RestartEvent.h"

namespace lumaro {

class ConnectionNotice;
class ILoginManager;
class LoadingScreenController;
class LoginDeletionHandler;
struct ShowPopupWithButtonsEvent;

// Asks the server to delete the account. If the server accepts it, the session restarts, and the next login tells the
// player. Otherwise the player learns that the account stays, or that the server has not answered.
class DeleteAccount_Command final : public SignalCommand<DeleteAccount_Event> {
 public:
  void Execute(const DeleteAccount_Event&) override { coroutineRunner->StartCoroutine(RequestDeletion()); }

 private:
  Task<> RequestDeletion();

  Inject<EventBus> eventBus;
  Inject<ConnectionNotice> connection;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<ILoginManager> loginManager;
  Inject<LoadingScreenController> loadingScreenController;
  Inject<LoginDeletionHandler> loginDeletionHandler;
  Inject<Signal<RestartEvent>> restart;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;
};

}  // namespace lumaro
