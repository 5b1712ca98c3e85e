#include "game/services/login/LoginHandlers.h"

namespace lumaro {

std::string PermanentMigration::ToString() const {
  return IsMigrationPending() ? Concat("Migrating To ", net::NameOf(migrateTo), " ", otherClide, " from ", loginClide)
                              : "Not Migrating";
}

// The lower, the better.
static std::ptrdiff_t RankOf(LoginBy login) {
  static constexpr LoginBy LoginPriorityList[] = {
      LoginBy::GKID, LoginBy::SIGN_IN_WITH_APPLE, LoginBy::SIGN_IN_WITH_GOOGLE, LoginBy::FACEBOOK};
  return std::ranges::find(LoginPriorityList, login) - LoginPriorityList + (login == LoginBy::VORLA ? 1 : 0);
}

Task<std::optional<ResolveConflict>> SimpleLoginMigrationHandler::PromptLoginConflicts(
    List<LoginConflict> loginConflicts) {
  std::optional<LoginBy> picked;
  std::string all;
  for (const LoginConflict& conflict : loginConflicts) {
    all += (all.empty() ? "" : ",") + net::NameOf(conflict.type);
    if (conflict.type != LoginBy::UNKNOWN && (!picked || RankOf(conflict.type) < RankOf(*picked)))
      picked = conflict.type;
  }
  if (!picked)
    throw Error(Concat("SimpleLoginMigrationHandler could not find a suitable LoginBy choice for ",
                       loginConflicts.size(), " conflicts. "));
  Logger::InfoCh(
      net::LOG_CH,
      Concat("SimpleLoginMigrationHandler.PromptLoginConflicts => ", all, " ... picked: ", net::NameOf(*picked)));
  co_return ResolveConflict::MigrateTo(*picked);
}

}  // namespace lumaro
