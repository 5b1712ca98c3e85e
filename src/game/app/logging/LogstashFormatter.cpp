#include "game/app/logging/LogstashFormatter.h"

#include <nlohmann/json.hpp>

#include "core/logging/Secrets.h"
#include "core/text/Utf16.h"

namespace lumaro {

std::string FormatToJson(std::string_view message, const std::optional<LogFields>& fields, int maxFieldLength) {
  nlohmann::ordered_json record;
  record["@message"] = message;
  if (fields) {
    auto& named = record["@fields"] = nlohmann::ordered_json::object();
    for (const auto& [name, value] : *fields) {
      if (auto* text = std::get_if<std::string>(&value)) named[name] = Utf16Prefix(*text, maxFieldLength);
      else std::visit([&](const auto& other) { named[name] = other; }, value);
    }
  }
  std::string line = record.dump(-1, ' ', /*ensure_ascii=*/false, nlohmann::ordered_json::error_handler_t::replace);
  HideSecrets(line);
  return line;
}

}  // namespace lumaro
