#include "game/services/attribution/AppAttributionData.h"

#include <nlohmann/json.hpp>

namespace lumaro {

static constexpr std::size_t kLongestReport = 16 * 1024;  // bytes; also bounds how deep it can be nested

std::optional<AppAttributionData> AppAttributionData::CreateFromDeepLinkEvent(const AppAttributionEvent& event) {
  if (event.Data.empty()) return {};
  AppAttributionData entry{event.Source, event.Data, {}};
  if (event.Data.size() > kLongestReport) return entry;
  const auto read = nlohmann::json::parse(event.Data, nullptr, /*allow_exceptions=*/false);
  if (!read.is_object()) return entry;
  Dictionary& values = entry.DataDictionary.emplace();
  for (const auto& [key, value] : read.items()) {
    if (value.is_string()) values[key] = value.get<std::string>();
    else if (value.is_primitive() && !value.is_null()) values[key] = value.dump();
  }
  return entry;
}

std::optional<std::string> AppAttributionData::GetDataDictionaryValueAsString(const std::string& key) const {
  const std::string* value = DataDictionary ? DataDictionary->Find(key) : nullptr;
  return value ? std::optional(*value) : std::nullopt;
}

}  // namespace lumaro
