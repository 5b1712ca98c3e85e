/*
 * Keeps developer logins in a list and mirrors it to a JSON file. In a debug build the constructor
 * loads that file, and every later change goes through SortAndSave, which orders, trims and writes
 * the list. Otherwise the list lives in memory only.
 */
#include "game/services/login/providers/QuickLogins.h"

#include <nlohmann/json.hpp>

#include "core/storage/AppFiles.h"
#include "core/storage/Files.h"
#include "core/time/Clock.h"
#include "game/config/AppConfig.h"
#include "game/config/EnvironmentPrefs.h"

namespace lumaro {

using Json = nlohmann::ordered_json;

QuickLogins::QuickLogins() : path(AppFiles::Current().DataFolder() + "/l.info") {
  if (!AppConfig::DEBUG()) return;
  const std::optional<Bytes> file = ReadFile(path);
  if (!file) return;
  try {
    for (const Json& each : Json::parse(*file))
      logins.push_back({each.at("username"), each.at("environment"), each.at("vorla"),
                        DateTime::FromUnixMilliseconds(each.at("lastUsed"))});
  } catch (const Json::exception&) {
    Logger::WarnCh("login", "The quick logins cannot be read; their file is now", SetAside(path));
    // Entries ahead of the broken one are already in the list, so the half-read list is dropped.
    logins.clear();
  }
}

void QuickLogins::AddLogin(const QuickLogin& login) {
  const auto known = std::ranges::find(logins, login);
  // Equality covers only the user name and environment, so this takes over the new token and date.
  if (known != logins.end()) *known = login;
  else logins.push_back(login);
  SortAndSave();
}

void QuickLogins::Use(QuickLogin login) {
  EnvironmentPrefs::SetEnvironment(login.environment);
  login.lastUsed = SystemClock::Read();
  AddLogin(login);
}

// By value, because a reference into the list would change while erase moves the elements.
void QuickLogins::DeleteLogin(QuickLogin login) {
  std::erase(logins, login);
  SortAndSave();
}

void QuickLogins::DeleteAllLogins() {
  logins.clear();
  SortAndSave();
}

void QuickLogins::SortAndSave() {
  SortStable(logins, [](const QuickLogin& a, const QuickLogin& b) { return b.lastUsed <=> a.lastUsed; });
  // The list is sorted latest first, so of 21 logins the one with the oldest date goes.
  if (logins.size() > MAX_LOGINS) logins.resize(MAX_LOGINS);
  if (!AppConfig::DEBUG()) return;
  Json list = Json::array();
  for (const QuickLogin& each : logins)
    list.push_back(
        {{"username", each.username},
         {"lastUsed", each.lastUsed.UnixMilliseconds()},
         {"environment", each.environment},
         {"vorla", each.vorla}});
  // Without the replace handler, dump throws on invalid UTF-8.
  WriteTextFile(path, list.dump(-1, ' ', /*ensure_ascii=*/false, Json::error_handler_t::replace));
}

}  // namespace lumaro
