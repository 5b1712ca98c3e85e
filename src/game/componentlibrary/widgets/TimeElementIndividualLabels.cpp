#include "game/componentlibrary/widgets/TimeElementIndividualLabels.h"

#include "game/text/SwayText.h"

namespace lumaro {

static void SetLabel(const Ref<SwayText>& label, std::string_view parameter, int amount) {
  if (!label) return;
  if (label->LocalisedKey().empty()) label->SetLoc(amount);
  else label->SetLoc(SwayLang::GetTranslator(label->LocalisedKey()).Bind(parameter, amount));
}

void TimeElementIndividualLabels::UpdateTime(TimeSpan timeSpan) {
  const TimeSpan left = std::max(timeSpan, TimeSpan());
  SetLabel(daysLabel, "days", left.Days());
  SetLabel(hoursLabel, "hours", left.Hours());
  SetLabel(minutesLabel, "minutes", left.Minutes());
  SetLabel(secondsLabel, "seconds", left.Seconds());
}

}  // namespace lumaro
