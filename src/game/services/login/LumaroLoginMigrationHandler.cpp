#include "game/services/login/LumaroLoginMigrationHandler.h"

#include "game/config/EnvironmentPrefs.h"
#include "game/services/login/providers/AuthProvider.h"
#include "game/ui/popups/ShowPopupEvent.h"

namespace lumaro {

static constexpr const char* autoResolveModeKey = "AutoResolveMode";
static constexpr LoginBy kGameLoginPriorityList[] = {
    LoginBy::SIGN_IN_WITH_APPLE, LoginBy::SIGN_IN_WITH_GOOGLE, LoginBy::GKID};

void LumaroLoginMigrationHandler::SetAutoResolveOnRestart(AutoResolveMode mode) {
  EnvironmentPrefsStorage& prefs = EnvironmentPrefs::Storage();
  if (mode == AutoResolveMode::None) prefs.DeleteKey(autoResolveModeKey);
  else prefs.SetString(autoResolveModeKey, std::string(EnumName(mode)));
  prefs.Save();
}

AutoResolveMode LumaroLoginMigrationHandler::AutoResolveOnRestart() {
  const std::string name = EnvironmentPrefs::Storage().GetString(autoResolveModeKey, "");
  return EnumParse<AutoResolveMode>(name).value_or(AutoResolveMode::None);
}

void LumaroLoginMigrationHandler::HandleLoginSucceeded(const AuthConfig& login) {
  const bool hadSignIn = std::ranges::any_of(login.Providers, [](const Ref<AuthProvider>& provider) {
    return provider->IsCrossDevice() && provider->UsedLastLogin;
  });
  if (hadSignIn) SetAutoResolveOnRestart(AutoResolveMode::None);
}

bool LumaroLoginMigrationHandler::TryGetBestPick(const List<LoginConflict>& loginConflicts, LoginBy& bestPick) {
  bestPick = PickBestLogin(loginConflicts, kGameLoginPriorityList);
  return bestPick != LoginBy::UNKNOWN;
}

Task<std::optional<ResolveConflict>> LumaroLoginMigrationHandler::PromptLoginConflicts(
    List<LoginConflict> loginConflicts) {
  bool hasDevices = false;
  for (const LoginConflict& conflict : loginConflicts) hasDevices |= conflict.type == LoginBy::VORLA;
  if (hasDevices && AutoResolveOnRestart() == AutoResolveMode::MigrateLocalToCloudSave)
    co_return ResolveConflict::MigrateTo(LoginBy::VORLA);

  LoginBy pick = LoginBy::UNKNOWN;
  if (!TryGetBestPick(loginConflicts, pick)) {
    Logger::WarnCh(kLoginChannel, "Unable to automatically pick best login option. Asking player to resolve conflict.");
    Completion<LoginBy> picked;
    pickLogin(loginConflicts, {this, [picked](LoginBy login) mutable { picked.Set(login); }});
    pick = co_await picked;
  }
  if (pick == LoginBy::UNKNOWN) co_return std::nullopt;

  std::vector<LoginBy> others;
  for (const LoginConflict& conflict : loginConflicts)
    if (conflict.type != pick) others.push_back(conflict.type);
  co_return ResolveConflict::SignOut(others);
}

Task<bool> LumaroLoginMigrationHandler::MigratedAwayShouldStartNewAccount() {
  Logger::InfoCh(kLoginChannel, "Unexpected to have had the social account migrated");
  co_return true;
}

// The player believes that the sign-in protects this account, so they must know that it does not.
Task<> LumaroLoginMigrationHandler::NotifyMigrationOnCooldown(PermanentMigration migration) {
  Logger::InfoCh(kLoginChannel, "The migration is on cooldown");
  if (migration.IsMigrationPending())
    showPopup->Dispatch(ShowPopupWithButtonsEvent::Message("settings-binding-failed", "sign-in-moves-too-soon"));
  return {};
}

void LumaroLoginMigrationHandler::OnLoginManagerAccountChanged() {
  Logger::InfoCh(kLoginChannel, "OnLoginManagerAccountChanged() - Restarting app");
  restartForThirdPartyLoginChangeSignal->Dispatch({});
}

}  // namespace lumaro
