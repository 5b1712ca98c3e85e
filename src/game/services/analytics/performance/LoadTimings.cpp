#include "game/services/analytics/performance/LoadTimings.h"

#include "core/logging/remote/LogstashLogger.h"
#include "core/text/CharArray.h"
#include "core/time/FrameClock.h"
#include "engine/app/SystemInfo.h"
#include "game/config/AppConfig.h"

namespace lumaro {

static constexpr const char* CH = "LoadTimings";

namespace {

struct Moment {
  static Moment Now() { return {FrameClock::Current().RealtimeSinceStartup(), FrameClock::Current().FrameCount()}; }
  std::string Ms() const { return Concat(std::llround(seconds * 1000)); }
  std::string Totals() const {
    CharArray text;
    text.WriteRaw(static_cast<float>(seconds), /*maxDecimalPlaces=*/2);
    return Concat(text.ToString(), ",", frame, "\n");
  }
  double seconds = 0;  // since the start of the app
  std::int64_t frame = 0;
};

struct Table {
  std::string text;
  std::optional<Moment> step;  // the current step
  Moment lastWrite;
};
Static<Table> table;

void FinishLine(const Moment& now) {
  const Moment since = *std::exchange(table->step, {});
  const Moment taken{now.seconds - since.seconds, now.frame - since.frame};
  table->text += Concat(",", taken.Ms(), ",", taken.frame, ",", now.Totals());
  table->lastWrite = now;
}

}  // namespace

const std::string& LoadTimings::strings() { return table->text; }

void LoadTimings::Clear() { *table = {}; }

void LoadTimings::Record(std::string_view name) {
  const Moment now = Moment::Now();
  if (table->text.empty())
    table->text =
        Concat("Step, Time Ms, Frames, Total Time, Total Frames\nStart,", now.Ms(), ",", now.frame, ",", now.Totals());
  if (table->step) FinishLine(now);
  table->text += name;
  table->step = now;
}

void LoadTimings::Finish() {
  if (table->step) FinishLine(Moment::Now());
}

void LoadTimings::Output(bool console, bool logstash, const Callback<std::string>& output) {
  if (table->text.empty()) {
    Logger::InfoCh(CH, "Nothing written to the timings string - have you cleared it?");
    return;
  }
  if (output) output(table->text);
  const std::string report = Concat(
      SystemInfo::DeviceModel(), "\n", AppConfig::APP_VERSION, "\n", table->text, "TOTAL: ", table->lastWrite.Ms(),
      "ms\n");
  if (console) Logger::InfoCh(CH, report);
  if (!logstash) return;
  if (auto collector = LogstashLogger::Instance()) collector->SendWithStandardFields(report);
}

}  // namespace lumaro
