#include "game/services/attribution/AppAttributionData.h"

#include <nlohmann/json.hpp>

namespace lumaro {

static constexpr std::size_t kLongestReport = 16 * 1024;  // bytes
static constexpr int kDeepestReport = 8;                  // levels of nesting; writing a value as text is recursive

std::optional<AppAttributionData> AppAttributionData::CreateFromDeepLinkEvent(const AppAttributionEvent& event) {
  if (event.Data.empty()) return {};
  AppAttributionData entry{event.Source, event.Data, {}};
  if (event.Data.size() > kLongestReport) return entry;
  auto notTooDeep = [](int depth, auto, auto&) { return depth <= kDeepestReport; };
  const auto read = nlohmann::json::parse(event.Data, notTooDeep, /*allow_exceptions=*/false);
  if (!read.is_object()) return entry;
  Dictionary& values = entry.DataDictionary.emplace();
  for (const auto& [key, value] : read.items()) {
    std::optional<std::string>& text = values[key];
    if (value.is_string()) text = value.get<std::string>();
    else if (!value.is_null()) text = value.dump();
  }
  return entry;
}

std::optional<std::string> AppAttributionData::GetDataDictionaryValueAsString(const std::string& key) const {
  const std::optional<std::string>* value = DataDictionary ? DataDictionary->Find(key) : nullptr;
  return value ? *value : std::nullopt;
}

std::string AppAttributionData::ToString() const {
  std::string pairs;
  if (DataDictionary)
    for (const auto& [key, value] : *DataDictionary) pairs += Concat(key, " - ", value.value_or("NULL"), ", ");
  return Concat("[AppAttributionData Source:", EnumName(Source), " Data:", Data.empty() ? "BLANK" : Data,
                " DataDictionary:", pairs.empty() ? "EMPTY" : pairs, "]");
}

}  // namespace lumaro
