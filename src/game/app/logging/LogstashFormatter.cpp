#include "game/app/logging/LogstashFormatter.h"

#include <pwd.h>
#include <unistd.h>

#include <cstdlib>
#include <nlohmann/json.hpp>

#include "core/logging/Secrets.h"
#include "core/text/Utf16.h"

namespace lumaro {

// Returns "/home/anna/", or an empty text if the user has no folder of their own.
static std::string HomeFolder() {
  const char* home = std::getenv("HOME");
  const passwd* user = home && *home ? nullptr : getpwuid(getuid());
  std::string folder = user ? user->pw_dir : home ? home : "";
  while (folder.ends_with('/')) folder.pop_back();
  return folder.empty() ? "" : folder + "/";
}

// The home folder has the name of its user, so its path is replaced: "/home/anna/save" becomes "~/save".
static void HideHomeFolder(std::string& text) {
  const std::string home = HomeFolder();
  if (home.empty()) return;
  for (std::size_t at = text.find(home); at != text.npos; at = text.find(home, at)) text.replace(at, home.size(), "~/");
}

// Removes secrets from each text separately. In the complete line, the closing quote of a text would look like the
// start of a secret.
static std::string WithoutSecrets(std::string_view text) {
  std::string hidden(text);
  HideSecrets(hidden);
  HideHomeFolder(hidden);
  return hidden;
}

static nlohmann::ordered_json FieldsToJson(const LogFields& fields, int maxFieldLength) {
  auto json = nlohmann::ordered_json::object();
  for (const auto& [name, value] : fields) {
    json[name] = std::visit(
        [&]<class T>(const T& held) -> nlohmann::ordered_json {
          if constexpr (std::is_same_v<T, std::string>)
            return IsSecretName(name) && !held.empty() ? "***" : Utf16Prefix(WithoutSecrets(held), maxFieldLength);
          else if constexpr (std::is_same_v<T, std::shared_ptr<const NestedLogFields>>)
            return FieldsToJson(held->fields, maxFieldLength);
          else return held;
        },
        value);
  }
  return json;
}

std::string FormatToJson(std::string_view message, const std::optional<LogFields>& fields, int maxFieldLength) {
  nlohmann::ordered_json record;
  record["@message"] = WithoutSecrets(message);
  if (fields) record["@fields"] = FieldsToJson(*fields, maxFieldLength);
  return record.dump(-1, ' ', /*ensure_ascii=*/false, nlohmann::ordered_json::error_handler_t::replace);
}

}  // namespace lumaro
