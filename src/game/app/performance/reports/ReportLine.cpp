#include "game/app/performance/reports/ReportLine.h"

#include <charconv>

#include "core/text/Utf16.h"

namespace lumaro {

namespace {

void Append(std::string& json, std::string_view text) {
  json += '"';
  for (const char16_t unit : ToUtf16(text)) {
    static constexpr std::string_view kShort = "\"\\\b\t\n\f\r", kNames = "\"\\btnfr";
    if (const auto found = kShort.find(static_cast<char>(unit)); unit < 0x80 && found != kShort.npos) {
      json += '\\';
      json += kNames[found];
    } else if (unit < 0x20 || unit >= 0x7F || unit == '<') {
      json += "\\u";
      for (int shift = 12; shift >= 0; shift -= 4) json += "0123456789ABCDEF"[unit >> shift & 0xF];
    } else {
      json += static_cast<char>(unit);
    }
  }
  json += '"';
}

// Uses as few digits as possible without changing the number.
template <class Number>
void AppendFloat(std::string& json, Number value, int shortDigits, int allDigits) {
  if (!std::isfinite(value)) {
    json += "null";
    return;
  }
  char text[40];
  for (const int digits : {shortDigits, allDigits}) {
    const char* end = std::to_chars(text, std::end(text), value, std::chars_format::general, digits).ptr;
    Number readBack = 0;
    std::from_chars(text, end, readBack);
    if (readBack != value && digits != allDigits) continue;
    for (const char* letter = text; letter != end; ++letter) json += *letter == 'e' ? 'E' : *letter;
    return;
  }
}

void Append(std::string& json, std::monostate) { json += "null"; }
void Append(std::string& json, bool value) { json += value ? "true" : "false"; }
void Append(std::string& json, std::int32_t value) { json += Concat(value); }
void Append(std::string& json, float value) { AppendFloat(json, value, 7, 9); }
void Append(std::string& json, double value) { AppendFloat(json, value, 15, 17); }

// Most readers convert numbers to doubles. So a number that a double cannot represent is written as a text.
void Append(std::string& json, std::int64_t value) {
  constexpr double kTooLarge = 9223372036854775808.0;
  const auto asDouble = static_cast<double>(value);
  const bool isExact = asDouble < kTooLarge && static_cast<std::int64_t>(asDouble) == value;
  json += isExact ? Concat(value) : Concat("\"", value, "\"");
}

template <class T>
void Append(std::string& json, const std::vector<T>& values) {
  json += '[';
  for (const T& value : values) {
    if (json.back() != '[') json += ',';
    Append(json, value);
  }
  json += ']';
}

}  // namespace

void ReportFields::Add(const std::string& key, ReportValue value) {
  if (!values.TryAdd(key, std::move(value))) throw Error(Concat("The report has two values for '", key, "'"));
}

std::string WriteReportLine(const ReportFields& fields) {
  std::string json = "{\"@perf\":{";
  for (const auto& [key, value] : fields.Values()) {
    if (json.back() != '{') json += ',';
    Append(json, std::string_view(key));
    json += ':';
    std::visit([&json](const auto& plain) { Append(json, plain); }, value);
  }
  return json + "}}\n";
}

}  // namespace lumaro
