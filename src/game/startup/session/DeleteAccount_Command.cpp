#include "game/startup/session/DeleteAccount_Command.h"

#include "game/services/login/LoginDeletionHandler.h"
#include "game/services/login/LoginManager.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/loading/LoadingScreenController.h"

namespace lumaro {

Task<> DeleteAccount_Command::RequestDeletion() {
  const InteractionLock lock(*eventBus, "DeleteAccount");
  co_await loadingScreenController->ShowCoroutine(LoadingScreenType::Default);
  loginDeletionHandler->ClearRevokeDeletion();
  co_await loginManager->RequestDeletion();
  restart->Dispatch({});
}

}  // namespace lumaro
