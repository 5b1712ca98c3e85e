#include "game/services/login/LoginDeletionHandler.h"

#include "engine/app/EnginePlayerPrefsStorage.h"
#include "game/config/EnvironmentPrefs.h"
#include "game/services/errors/ErrorHandling.h"
#include "game/services/login/providers/VorlaProvider.h"
#include "game/ui/popups/ShowPopupEvent.h"

namespace lumaro {

static constexpr int kAccountPendingDeletion = 119;
static constexpr const char* kLastClide = "LoginDeletionHandler_LastClide";  // the account of the last login

Task<bool> LoginDeletionHandler::HandlePendingDeletion(std::string clide) {
  ClearRevokeDeletion();
  const auto prefs = New<EnginePlayerPrefsStorage>();
  prefs->SetString(PENDING_DELETION_CLIDE_KEY, clide);
  prefs->Save();
  errorHandling->Throw(LumaroErrorIncident::Expected(kAccountPendingDeletion));
  while (!userChosenOption) co_await NextFrame();
  co_return false;
}

void LoginDeletionHandler::RevokeDeletion() { userChosenOption = revokes = true; }
void LoginDeletionHandler::ClearRevokeDeletion() { userChosenOption = revokes = false; }

// Revoking a deletion applies to one login only, because a later deletion may come from another device.
void LoginDeletionHandler::HandleLoginSucceeded(const std::string& clide, const VorlaProvider& device) {
  ClearRevokeDeletion();
  const std::string pending = New<EnginePlayerPrefsStorage>()->GetString(PENDING_DELETION_CLIDE_KEY, "");
  const std::string last = EnvironmentPrefs::Storage().GetString(kLastClide, pending);
  // The server no longer knows the device's token, and has created another account.
  if (!last.empty() && last != clide && device.ReceivedReplacementVorla) {
    if (device.ReplacedFirstVorla) VorlaProvider::SetFirstEverVorla(VorlaProvider::Vorla());
    showPopup->Dispatch(ShowPopupWithButtonsEvent::Message("account-gone-title", "account-gone"));
  }
  if (last == clide) return;
  EnvironmentPrefs::Storage().SetString(kLastClide, clide);
  EnvironmentPrefs::Storage().Save();
}

}  // namespace lumaro
