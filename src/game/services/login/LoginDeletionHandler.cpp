#include "game/services/login/LoginDeletionHandler.h"

#include "engine/app/EnginePlayerPrefsStorage.h"
#include "game/services/errors/ErrorHandling.h"
#include "game/services/login/providers/VorlaProvider.h"

namespace lumaro {

static constexpr int kAccountPendingDeletion = 119;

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
  const bool isGone = !pending.empty() && pending != clide && device.ReplacedFirstVorla;
  if (isGone) VorlaProvider::SetFirstEverVorla(VorlaProvider::Vorla());
}

}  // namespace lumaro
