#pragma once
#include "game/app/lifecycle/RestartEvent.h"
#include "game/services/login/LoginHandlers.h"

namespace lumaro {

struct AuthConfig;
struct ShowPopupWithButtonsEvent;

enum class AutoResolveMode { None, MigrateLocalToCloudSave };

// Selects the account if a login's credentials belong to several accounts. It keeps the best sign-in, and signs this
// device out of the others. The player is asked only if there is no best one.
class LumaroLoginMigrationHandler final : public Object, public ILoginMigrationHandler {
 public:
  // Asks the player, and returns the kind of the selected login, or UNKNOWN.
  using PickLogin = Callback<List<LoginConflict>, Callback<LoginBy>>;
  explicit LumaroLoginMigrationHandler(PickLogin pickLogin) : pickLogin(std::move(pickLogin)) {}

  // Call this when the player has selected this device's account. The next login then moves the sign-in to it without a
  // question. The choice is stored until a login with the sign-in has succeeded. A login without the sign-in does not
  // end it.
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
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;
  const PickLogin pickLogin;
};

}  // namespace lumaro
