// The decisions that a login may need, and who makes them when nobody asks the player.
#pragma once
#include "game/services/login/userservice/LoginRecords.h"

namespace lumaro {

// The player's choice between two accounts: the logins move to the one that `migrateTo` opens.
struct PermanentMigration {
  LoginBy migrateTo = LoginBy::UNKNOWN;
  std::string loginId{}, loginClide{}, otherClide{};

  bool IsMigrationPending() const { return migrateTo != LoginBy::UNKNOWN && !loginId.empty(); }
  std::string ToString() const;
};

// What to do about logins that belong to different accounts: one of three things.
struct ResolveConflict {
  static ResolveConflict MigrateTo(lumaro::LoginBy loginBy) { return {.LoginBy = loginBy}; }
  static ResolveConflict SignOutOfCloud() { return {.SignOutOfCloudLogins = true}; }
  static ResolveConflict SignOut(std::vector<lumaro::LoginBy> logins) { return {.SignOutOf = std::move(logins)}; }

  lumaro::LoginBy LoginBy{};
  bool SignOutOfCloudLogins = false;
  std::vector<lumaro::LoginBy> SignOutOf{};
};

// The login to keep: the first kind of `priorities` that conflicts; else any that follows the player to other devices;
// else the device's own. UNKNOWN: none of the conflicts names a login.
LoginBy PickBestLogin(const List<LoginConflict>& conflicts, std::span<const LoginBy> priorities);

class ILoginMigrationHandler {
 public:
  virtual ~ILoginMigrationHandler() = default;
  // none: the login fails
  virtual Task<std::optional<ResolveConflict>> PromptLoginConflicts(List<LoginConflict> loginConflicts) = 0;
  virtual Task<bool> MigratedAwayShouldStartNewAccount() = 0;  // a sign-in of this device was moved to another account
  virtual Task<> NotifyMigrationOnCooldown(PermanentMigration migration) = 0;
  virtual void HandleMigrationComplete(const PermanentMigration& migration) = 0;
};

class ILoginDeletionHandler {
 public:
  virtual ~ILoginDeletionHandler() = default;
  // true: drop all credentials and start a new account
  virtual Task<bool> HandlePendingDeletion(std::string clide) = 0;
  // asked before each attempt: keep the account after all
  virtual bool revokeDeletion() const = 0;
};

// Keeps the account of the sign-in that is hardest to lose.
class SimpleLoginMigrationHandler : public Object, public ILoginMigrationHandler {
 public:
  Task<std::optional<ResolveConflict>> PromptLoginConflicts(List<LoginConflict> loginConflicts) override;
  Task<bool> MigratedAwayShouldStartNewAccount() override { co_return true; }
  Task<> NotifyMigrationOnCooldown(PermanentMigration) override { return {}; }
  void HandleMigrationComplete(const PermanentMigration&) override {}
};

// Lets the account go.
class SimpleDeletionHandler final : public Object, public ILoginDeletionHandler {
 public:
  Task<bool> HandlePendingDeletion(std::string) override { co_return true; }
  bool revokeDeletion() const override { return false; }
};

}  // namespace lumaro
