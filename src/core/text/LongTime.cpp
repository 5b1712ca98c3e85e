#include "core/text/LongTime.h"

#include <unicode/datefmt.h>
#include <unicode/timezone.h>

#include <ctime>

namespace core {

// Formats are kept, because creating one is slow and a list may need a thousand times at once.
static const icu::DateFormat* TimeFormatOf(const Culture& culture) {
  thread_local std::string madeFor;
  thread_local std::unique_ptr<icu::DateFormat> format;
  if (!format || madeFor != culture.name) {
    const icu::Locale locale = icu::Locale::createCanonical(culture.name.c_str());
    format.reset(icu::DateFormat::createTimeInstance(icu::DateFormat::kMedium, locale));
    if (format) format->setTimeZone(*icu::TimeZone::getGMT());
    madeFor = culture.name;
  }
  return format.get();
}

std::string LongTime(DateTime moment, const Culture& culture) {
  std::string text;
  const icu::DateFormat* format = TimeFormatOf(culture);
  if (!format) return text;
  icu::UnicodeString written;
  format->format(static_cast<UDate>(moment.UnixMilliseconds()), written);
  written.findAndReplace(u"\u202F", u" ");  // replaces the narrow space before "PM", which few fonts have
  return written.toUTF8String(text);
}

std::string LocalLongTime(DateTime moment, const Culture& culture) {
  const std::time_t seconds = moment.UnixMilliseconds() / 1000;
  std::tm local{};
  localtime_r(&seconds, &local);
  return LongTime(moment + TimeSpan::FromMilliseconds(local.tm_gmtoff * 1000), culture);
}

}  // namespace core
