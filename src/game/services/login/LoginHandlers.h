// The decisions that a login may require, and simple handlers that decide without the player.
#pragma once
#include "game/services/login/userservice/LoginRecords.h"

namespace lumaro {

// The player's choice between two accounts: the logins move to the account of `migrateTo`.
struct PermanentMigration {
  LoginBy migrateTo = LoginBy::UNKNOWN;
  std::string loginId{}, loginClide{}, otherClide{};

  bool IsMigrationPending() const { return migrateTo != LoginBy::UNKNOWN && !loginId.empty(); }
  std::string ToString() const;
};

// What to do if the logins belong to different accounts. Exactly one member is set.
struct ResolveConflict {
  static ResolveConflict MigrateTo(lumaro::LoginBy loginBy) { return {.LoginBy = loginBy}; }
  static ResolveConflict SignOutOfCloud() { return {.SignOutOfCloudLogins = true}; }
  static ResolveConflict SignOut(std::vector<lumaro::LoginBy> logins) { return {.SignOutOf = std::move(logins)}; }

  lumaro::LoginBy LoginBy{};
  bool SignOutOfCloudLogins = false;
  std::vector<lumaro::LoginBy> SignOutOf{};
};

// Selects the login to keep: the first kind in `priorities` that is among the conflicts, or else one that works on
// several devices, or else the device's own login. Returns UNKNOWN if no conflict names a login.
LoginBy PickBestLogin(const List<LoginConflict>& conflicts, std::span<const LoginBy> priorities);

class ILoginMigrationHandler {
 public:
  virtual ~ILoginMigrationHandler() = default;
  // nullopt: the login fails
  virtual Task<std::optional<ResolveConflict>> PromptLoginConflicts(List<LoginConflict> loginConflicts) = 0;
  // Called if a sign-in of this device was moved to another account.
  virtual Task<bool> MigratedAwayShouldStartNewAccount() = 0;
  virtual Task<> NotifyMigrationOnCooldown(PermanentMigration migration) = 0;
  virtual void HandleMigrationComplete(const PermanentMigration& migration) = 0;
};

class ILoginDeletionHandler {
 public:
  virtual ~ILoginDeletionHandler() = default;
  // Return true to remove all credentials and start a new account.
  virtual Task<bool> HandlePendingDeletion(std::string clide) = 0;
  // Called before each attempt. Return true to keep the account.
  virtual bool revokeDeletion() const = 0;
};

// Keeps the account of the sign-in that is least likely to be lost.
class SimpleLoginMigrationHandler : public Object, public ILoginMigrationHandler {
 public:
  Task<std::optional<ResolveConflict>> PromptLoginConflicts(List<LoginConflict> loginConflicts) override;
  Task<bool> MigratedAwayShouldStartNewAccount() override { co_return true; }
  Task<> NotifyMigrationOnCooldown(PermanentMigration) override { return {}; }
  void HandleMigrationComplete(const PermanentMigration&) override {}
};

// Accepts the deletion of the account.
class SimpleDeletionHandler final : public Object, public ILoginDeletionHandler {
 public:
  Task<bool> HandlePendingDeletion(std::string) override { co_return true; }
  bool revokeDeletion() const override { return false; }
};

}  // namespace lumaro
