// Reads and writes the times that a server or another player sends, in any time zone, language and pattern.
#include <fuzzer/FuzzedDataProvider.h>

#include "core/testing/Fuzz.h"
#include "core/text/CharArray.h"
#include "core/text/Culture.h"
#include "core/text/DatePattern.h"
#include "core/text/LongTime.h"
#include "core/text/ShortDate.h"
#include "core/text/StringUtils.h"
#include "core/time/Clock.h"
#include "core/time/DateUtils.h"
#include "core/time/LocalTimeZone.h"

using namespace core;

void Prepare(FuzzSeeds& seeds) {
  // The fuzzer reads numbers from the end of the input, and a backslash ends a text.
  for (const char* text : {"Europe/Berlin\\ de-DE\\ dddd dd/MM/yyyy HH:mm:ss tt", "Asia/Kolkata\\ en-US\\ MMM d, h:mm"})
    seeds.Add(Concat(text, std::string_view("\0\0\1\x9b\x5d\x6a\xf1\x91", 8)));
}

static void WriteMoment(DateTime moment, const LocalTimeZone& place, const Culture& culture, std::string_view pattern) {
  place.ToLocalTime(moment);
  place.ToUniversalTime(moment);
  place.StartOfLocalDay(moment);
  moment.ToString();
  moment.DayOfWeek();
  LongTime(moment, culture);
  ShortDate(moment, culture);
  for (const DateZone zone : {DateZone::Utc, DateZone::Local}) FormatDate(moment, pattern, culture, zone);
  CharArray text;
  text.Write(moment - DateTime::FromUnixMilliseconds(0));
  text.ToString();
}

void Try(FuzzInput input) {
  FuzzedDataProvider from(input.data(), input.size());
  const auto milliseconds = from.ConsumeIntegral<std::int64_t>();
  const LocalTimeZone place(from.ConsumeRandomLengthString(40));
  const Culture culture = Culture::Named(from.ConsumeRandomLengthString(12)).value_or(Culture());
  const std::string pattern = from.ConsumeRandomLengthString(60);
  for (const DateTime moment : {DateTime::FromUnixMilliseconds(milliseconds), DateTime::FromTicks(milliseconds)})
    WriteMoment(moment, place, culture, pattern);

  const auto clock = New<ClockTimeMachine>(New<FixedClock>(DateTime::FromDate(2026, 1, 1)));
  clock->Add(DateTime::FromUnixMilliseconds(milliseconds) - clock->Now());
  clock->Now().ToString();
  DateUtils::UnixMsToDateTime(milliseconds);
  SystemClock::Reset();
  SplitToIntByComma(pattern);
}
