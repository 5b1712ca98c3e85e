#include "game/startup/session/DeleteAccount_Command.h"

#include "game/services/comms/ConnectionNotice.h"
#include "game/services/login/LoginDeletionHandler.h"
#include "game/services/login/LoginManager.h"
#include "game/text/Lang.h"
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
  ShowPopupWithButtonsEvent notice;
  // If only the answer was lost, the account will be deleted.
  const bool isRefused = connection->ServerAnswers();
  notice.Title = Lang::Tran(isRefused ? "error-title" : "error-title-110");
  notice.Description = Lang::Tran(isRefused ? "delete-account-failed" : "delete-account-unanswered");
  notice.ButtonA.Text = Lang::Tran("button-ok");
  showPopup->Dispatch(notice);
}

}  // namespace lumaro
