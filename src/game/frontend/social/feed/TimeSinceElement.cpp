#include "game/frontend/social/feed/TimeSinceElement.h"

#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "logic/platform/VexorTime.h"

namespace lumaro {

void TimeSinceElement::Setup(std::optional<DateTime> time) {
  dateTime = time;
  nextDraw = {};
  timeText->ClearLoc();
  OnUpdate();
}

void TimeSinceElement::OnUpdate() {
  if (!dateTime || vexorTime->Now() < nextDraw) return;
  nextDraw = vexorTime->Now() + TimeSpan::FromSeconds(1);
  timeText->SetLocalisedText(Describe(vexorTime->Now() - *dateTime));
}

std::string TimeSinceElement::Describe(TimeSpan ago) {
  if (ago <= TimeSpan()) return {};
  const std::pair<const char*, int> units[] = {
      {"time-since-d-ago", ago.Days()}, {"time-since-h-ago", ago.Hours()}, {"time-since-m-ago", ago.Minutes()}};
  for (const auto& [text, count] : units)
    if (count > 0) return SwayLang::GetTranslator(text).Bind("time", count).ToString();
  return SwayLang::GetTranslator("time-since-just-now").Bind("time", 0).ToString();
}

}  // namespace lumaro
