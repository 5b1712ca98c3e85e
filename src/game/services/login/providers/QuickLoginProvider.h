#pragma once
#include "game/services/login/providers/AuthProvider.h"
#include "game/services/login/providers/QuickLogins.h"

namespace lumaro {

// Logs in with a user name. `onSuccess` is called when the server has sent a new token for it.
class QuickLoginProvider final : public AuthProvider {
 public:
  QuickLoginProvider(QuickLogin login, Callback<const QuickLogin&> onSuccess)
      : quickLogin(std::move(login)), onSuccess(std::move(onSuccess)) {}
  LoginBy GetLoginBy() const override { return LoginBy::USERNAME; }
  bool IsCrossDevice() const override { return true; }
  std::string GetCurrentLoginId() const override { return quickLogin.username; }

  void Populate(AllInOneLoginCommand& command) override {
    UsedLastLogin = !quickLogin.username.empty();
    command.Credentials->username = quickLogin.username;
    command.Credentials->vorla = quickLogin.vorla;
  }

  void HandleResult(const AllInOneLoginCommand& command) override {
    const std::string issued = IssuedVorla(command);
    if (issued.empty() || issued == quickLogin.vorla || !MayReplaceVorla(command)) return;
    Logger::WarnCh(
        kLoginChannel,
        "QuickLoginProvider received replacement vorla with loginBy=", net::NameOf(command.Credentials->loginBy));
    quickLogin.vorla = issued;
    if (onSuccess) onSuccess(quickLogin);
  }

 private:
  QuickLogin quickLogin;
  const Callback<const QuickLogin&> onSuccess;
};

}  // namespace lumaro
