#pragma once
#include "game/services/login/providers/AuthProvider.h"

namespace lumaro {

// The device's own account token, the "vorla". For a player without a sign-in it is the only key to the account, so
// every change is written to disk at once. Each server environment has its own.
class VorlaProvider final : public AuthProvider {
 public:
  static std::string Vorla();
  static void SetVorla(const std::string& vorla);
  static void ClearVorla() { SetVorla(""); }
  static std::string FirstEverVorla();
  static void SetFirstEverVorla(const std::string& vorla);
  static bool TryRevertToFirstVorla();  // after signing out of another account; false: there is nothing to go back to

  bool ReceivedFirstVorla = false, ReceivedReplacementVorla = false;  // in the last login
  bool ReplacedFirstVorla = false;  // the replaced one was the first that this device ever had

  LoginBy GetLoginBy() const override { return LoginBy::VORLA; }
  bool IsCrossDevice() const override { return false; }
  bool IsSignedIn() const override { return true; }  // without a token the server makes an account
  std::string GetCurrentLoginId() const override { return Vorla(); }
  void SignOut() override { ClearVorla(); }
  void Populate(AllInOneLoginCommand& command) override;
  void HandleResult(const AllInOneLoginCommand& command) override;
};

// The same for one session, and not kept.
class TemporaryVorlaProvider final : public AuthProvider {
 public:
  explicit TemporaryVorlaProvider(std::string vorla = {}) : vorla(std::move(vorla)) {}
  LoginBy GetLoginBy() const override { return LoginBy::VORLA; }
  bool IsCrossDevice() const override { return false; }
  std::string GetCurrentLoginId() const override { return vorla; }
  void Populate(AllInOneLoginCommand& command) override;
  void HandleResult(const AllInOneLoginCommand& command) override;

 private:
  std::string vorla;
};

}  // namespace lumaro
