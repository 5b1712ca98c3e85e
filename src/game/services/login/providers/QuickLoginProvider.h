#pragma once
#include "game/services/login/providers/AuthProvider.h"
#include "game/services/login/providers/QuickLogins.h"

namespace lumaro {

// Logs in by a user name. `onSuccess` hears when the server has given that login another token.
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
