#pragma once
#include "game/app/lifecycle/RestartEvent.h"
#include "game/services/login/LoginHandlers.h"

namespace lumaro {

struct AuthConfig;

enum class AutoResolveMode { None, MigrateLocalToCloudSave };

// Decides which account a login leads to when its credentials belong to several. It keeps the best sign-in, and signs
// this device out of the others. The player is asked only when there is no best one.
class LumaroLoginMigrationHandler final : public Object, public ILoginMigrationHandler {
 public:
  // Asks the player, and reports the kind of the login that they choose. UNKNOWN: they chose none.
  using PickLogin = Callback<List<LoginConflict>, Callback<LoginBy>>;
  explicit LumaroLoginMigrationHandler(PickLogin pickLogin) : pickLogin(std::move(pickLogin)) {}

  // The player has just chosen this device's account: the sign-in moves to it at the next login, unasked. That choice
  // stays on the device until a login with the sign-in has succeeded. One without it settles nothing.
  static void SetAutoResolveOnRestart(AutoResolveMode mode);
  static AutoResolveMode AutoResolveOnRestart();
  static void HandleLoginSucceeded(const AuthConfig& login);

  static bool TryGetBestPick(const List<LoginConflict>& loginConflicts, LoginBy& bestPick);
  Task<std::optional<ResolveConflict>> PromptLoginConflicts(List<LoginConflict> loginConflicts) override;
  Task<bool> MigratedAwayShouldStartNewAccount() override;
  void HandleMigrationComplete(const PermanentMigration&) override {}
  Task<> NotifyMigrationOnCooldown(PermanentMigration migration) override;

  void OnLoginManagerAccountChanged();  // restarts the session

 private:
  Inject<Signal<RestartForThirdPartyLoginChange_Event>> restartForThirdPartyLoginChangeSignal;
  const PickLogin pickLogin;
};

}  // namespace lumaro
