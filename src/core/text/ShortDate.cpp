#include "core/text/ShortDate.h"

#include <unicode/datefmt.h>
#include <unicode/timezone.h>

namespace core {

std::string ShortDate(DateTime moment, const Culture& culture) {
  const icu::Locale locale = icu::Locale::createCanonical(culture.name.c_str());
  const std::unique_ptr<icu::DateFormat> format(icu::DateFormat::createDateInstance(icu::DateFormat::kShort, locale));
  std::string text;
  if (!format) return text;
  format->setTimeZone(*icu::TimeZone::getGMT());
  icu::UnicodeString written;
  return format->format(static_cast<UDate>(moment.UnixMilliseconds()), written).toUTF8String(text);
}

}  // namespace core
