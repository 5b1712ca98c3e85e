#pragma once
#include "game/services/login/providers/AuthProvider.h"

namespace lumaro {

// The device's account token, called "vorla". For a player without a sign-in, it is the only key to the account. So
// every change is written to disk at once. Each server environment has its own token.
class VorlaProvider final : public AuthProvider {
 public:
  static std::string Vorla();
  static void SetVorla(const std::string& vorla);
  static void ClearVorla() { SetVorla(""); }
  static std::string FirstEverVorla();
  static void SetFirstEverVorla(const std::string& vorla);
  // After signing out of another account; returns false if there is no earlier token.
  static bool TryRevertToFirstVorla();

  bool ReceivedFirstVorla = false, ReceivedReplacementVorla = false;  // in the last login
  bool ReplacedFirstVorla = false;  // the replaced token was the first one of this device

  LoginBy GetLoginBy() const override { return LoginBy::VORLA; }
  bool IsCrossDevice() const override { return false; }
  // Always true, because the server creates an account if there is no token.
  bool IsSignedIn() const override { return true; }
  std::string GetCurrentLoginId() const override { return Vorla(); }
  void SignOut() override { ClearVorla(); }
  void Populate(AllInOneLoginCommand& command) override;
  void HandleResult(const AllInOneLoginCommand& command) override;
};

// The same for one session only. The token is not stored.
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
