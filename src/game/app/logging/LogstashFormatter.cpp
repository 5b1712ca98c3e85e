#include "game/app/logging/LogstashFormatter.h"

#include <nlohmann/json.hpp>

#include "core/logging/Secrets.h"
#include "core/text/Utf16.h"

namespace lumaro {

// Removes secrets from each text separately. In the complete line, the closing quote of a text would look like the
// start of a secret.
static std::string WithoutSecrets(std::string_view text) {
  std::string hidden(text);
  HideSecrets(hidden);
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
