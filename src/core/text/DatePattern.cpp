#include "core/text/DatePattern.h"

#include <unicode/smpdtfmt.h>
#include <unicode/timezone.h>

namespace core {

static std::string SymbolsOf(char letter, std::size_t count) {
  if (letter == 'd' && count > 2) return count == 3 ? "EEE" : "EEEE";
  if (letter == 't') return "a";
  return std::string(count, letter == 'f' ? 'S' : letter);
}

// Translates a pattern for ICU, which has other letters for some fields and requires quotes around plain text.
static std::string ToIcuPattern(std::string_view pattern) {
  std::string result, literal;
  auto endLiteral = [&] {
    if (literal.find_first_not_of('\'') != std::string::npos) result += Concat("'", literal, "'");
    else result += literal;
    literal.clear();
  };
  for (std::size_t at = 0; at < pattern.size();) {
    const char letter = pattern[at];
    std::size_t end = at + 1;
    std::string_view plain = pattern.substr(at, 1);
    if (std::string_view("dMyHhmsft").find(letter) != std::string_view::npos) {
      end = std::min(pattern.find_first_not_of(letter, at), pattern.size());
      endLiteral();
      result += SymbolsOf(letter, end - at);
      plain = {};
    } else if (letter == '\'' || letter == '"') {
      end = std::min(pattern.find(letter, at + 1), pattern.size()) + 1;
      plain = pattern.substr(at + 1, end - at - 2);
    } else if (letter == '\\') {
      plain = pattern.substr(end++, 1);
    }
    for (char each : plain) literal.append(each == '\'' ? 2 : 1, each);
    at = end;
  }
  endLiteral();
  return result;
}

static icu::DateFormat* CreateFormat(std::string_view pattern, const icu::Locale& locale) {
  using Format = icu::DateFormat;
  if (pattern == "d") return Format::createDateInstance(Format::kShort, locale);
  if (pattern == "D") return Format::createDateInstance(Format::kFull, locale);
  if (pattern == "t") return Format::createTimeInstance(Format::kShort, locale);
  if (pattern == "T") return Format::createTimeInstance(Format::kMedium, locale);
  if (pattern == "g") return Format::createDateTimeInstance(Format::kShort, Format::kShort, locale);
  if (pattern == "f") return Format::createDateTimeInstance(Format::kFull, Format::kShort, locale);
  UErrorCode status = U_ZERO_ERROR;
  return new icu::SimpleDateFormat(icu::UnicodeString::fromUTF8(ToIcuPattern(pattern)), locale, status);
}

std::string FormatDate(DateTime moment, std::string_view pattern, const Culture& culture, DateZone zone) {
  const std::unique_ptr<icu::DateFormat> format(
      CreateFormat(pattern, icu::Locale::createCanonical(culture.name.c_str())));
  std::string text;
  if (!format) return text;
  if (zone == DateZone::Utc) format->setTimeZone(*icu::TimeZone::getGMT());
  icu::UnicodeString written;
  return format->format(static_cast<UDate>(moment.UnixMilliseconds()), written).toUTF8String(text);
}

}  // namespace core
