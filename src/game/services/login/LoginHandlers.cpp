#include "game/services/login/LoginHandlers.h"

namespace lumaro {

std::string PermanentMigration::ToString() const {
  return IsMigrationPending()
             ? Concat("Migrating To ", net::NameOf(migrateTo), " ", BeginningOf(otherClide, 6), " from ",
                      BeginningOf(loginClide, 6))
             : "Not Migrating";
}

LoginBy PickBestLogin(const List<LoginConflict>& conflicts, std::span<const LoginBy> priorities) {
  // A lower rank is better.
  const auto rankOf = [&](LoginBy login) {
    return std::ranges::find(priorities, login) - priorities.begin() + (login == LoginBy::VORLA ? 1 : 0);
  };
  LoginBy best = LoginBy::UNKNOWN;
  for (const LoginConflict& conflict : conflicts)
    if (conflict.type != LoginBy::UNKNOWN && (best == LoginBy::UNKNOWN || rankOf(conflict.type) < rankOf(best)))
      best = conflict.type;
  return best;
}

Task<std::optional<ResolveConflict>> SimpleLoginMigrationHandler::PromptLoginConflicts(
    List<LoginConflict> loginConflicts) {
  static constexpr LoginBy LoginPriorityList[] = {
      LoginBy::GKID, LoginBy::SIGN_IN_WITH_APPLE, LoginBy::SIGN_IN_WITH_GOOGLE, LoginBy::FACEBOOK};
  const LoginBy picked = PickBestLogin(loginConflicts, LoginPriorityList);
  if (picked == LoginBy::UNKNOWN)
    throw Error(Concat("SimpleLoginMigrationHandler could not find a suitable LoginBy choice for ",
                       loginConflicts.size(), " conflicts. "));
  std::string all;
  for (const LoginConflict& conflict : loginConflicts) all += (all.empty() ? "" : ",") + net::NameOf(conflict.type);
  Logger::InfoCh(
      net::LOG_CH,
      Concat("SimpleLoginMigrationHandler.PromptLoginConflicts => ", all, " ... picked: ", net::NameOf(picked)));
  co_return ResolveConflict::MigrateTo(picked);
}

}  // namespace lumaro
