#include "logic/othergames/NumberUtils.h"

#include <charconv>

#include "logic/RuleRecords.h"

namespace lumaro::logic {

template <class Number> static std::optional<Number> ParseNumber(std::string_view text) {
  constexpr std::string_view kBlanks = " \t\r\n";
  const std::size_t first = text.find_first_not_of(kBlanks);
  if (first == text.npos) return std::nullopt;
  text = text.substr(first, text.find_last_not_of(kBlanks) + 1 - first);
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);

  // Thousands separators are only allowed before the decimal point.
  const std::size_t point = std::min(text.find_first_of(".eE"), text.size());
  std::string digits(text.substr(0, point));
  std::erase(digits, ',');
  digits += text.substr(point);

  Number value = 0;
  const char* end = digits.data() + digits.size();
  const std::from_chars_result parsed = std::from_chars(digits.data(), end, value);
  if (parsed.ec != std::errc() || parsed.ptr != end) return std::nullopt;
  return value;
}

template <class Number> static std::string ShortestText(Number value) {
  char text[32];
  return {text, std::to_chars(text, text + sizeof text, value).ptr};
}

std::optional<float> NumberUtils::SafeTryParseFloat(std::string_view text) { return ParseNumber<float>(text); }
std::optional<double> NumberUtils::SafeTryParseDouble(std::string_view text) { return ParseNumber<double>(text); }

float NumberUtils::SafeParseFloat(std::string_view text) {
  if (const std::optional<float> value = SafeTryParseFloat(text)) return *value;
  throw Error(Concat("Could not parse float: ", text));
}

double NumberUtils::SafeParseDouble(std::string_view text) {
  if (const std::optional<double> value = SafeTryParseDouble(text)) return *value;
  throw Error(Concat("Could not parse double: ", text));
}

std::string NumberUtils::SafeToString(float value) { return ShortestText(value); }
std::string NumberUtils::SafeToString(double value) { return ShortestText(value); }

}  // namespace lumaro::logic
