#include "game/startup/session/DeleteAccount_Command.h"

#include "game/services/comms/ConnectionNotice.h"
#include "game/services/login/LoginDeletionHandler.h"
#include "game/services/login/LoginManager.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/popups/ShowPopupEvent.h"

namespace lumaro {

Task<> DeleteAccount_Command::RequestDeletion() {
  if (!connection->CanAskServer()) co_return;
  InteractionLock lock(*eventBus, "DeleteAccount");
  co_await loadingScreenController->ShowCoroutine(LoadingScreenType::Default);
  loginDeletionHandler->ClearRevokeDeletion();
  const bool isAccepted = co_await loginManager->RequestDeletion();
  if (isAccepted) co_return restart->Dispatch({});
  co_await loadingScreenController->HideCoroutine();
  lock.End();
  // If only the answer was lost, the account will be deleted.
  showPopup->Dispatch(
      connection->ServerAnswers()
          ? ShowPopupWithButtonsEvent::Message("error-title", "delete-account-failed")
          : ShowPopupWithButtonsEvent::Message("error-title-110", "delete-account-unanswered"));
}

}  // namespace lumaro
