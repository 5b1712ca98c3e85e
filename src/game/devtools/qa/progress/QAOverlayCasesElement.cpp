#include "game/devtools/qa/progress/QAOverlayCasesElement.h"

#include "core/collections/ListQueries.h"
#include "core/text/LongTime.h"
#include "core/text/ShortDate.h"
#include "game/app/events/EventBusAutoDetach.h"
#include "game/frontend/rewardinfo/elements/GachaBox2DElement.h"
#include "game/services/cheats/TimeCheatEvent.h"
#include "game/ui/widgets/TimeElement.h"
#include "logic/platform/VexorTime.h"
#include "logic/utilities/UserDebugData.h"

namespace lumaro {

void QAOverlayCasesElement::Build(PanelRows rows) {
  for (config::GachaBoxTemplate& box : gameConfig->GachaBoxTemplates) GachaBoxes.emplace_back(&box);
  SortStable(GachaBoxes, [](const auto& a, const auto& b) { return a->idLabel <=> b->idLabel; });

  rows.Heading("Replace the first box");
  if (boxTemplate) {
    PanelRows boxes = rows.Line();
    AddQuickCase(boxes, caseA);
    AddQuickCase(boxes, caseB);
  }
  InputField* search = rows.Field("Search for a box");
  caseDropdown = rows.Choice();
  search->OnValueChanged.Add({this, [this](const std::string& text) { ChooseFirstMatch(*caseDropdown, text); }});
  rows.Button("Add the box", {this, &QAOverlayCasesElement::HandleAddDropdownCaseSelected});

  rows.Heading("Skip time");
  auto skip = [this](TimeSpan span) { return Callback<>(this, [this, span] { HandleSkip(span); }); };
  rows.Buttons(
      {{"1 minute", skip(TimeSpan::FromMinutes(1))},
       {"10 minutes", skip(TimeSpan::FromMinutes(10))},
       {"1 hour", skip(TimeSpan::FromHours(1))},
       {"1 day", skip(TimeSpan::FromDays(1))},
       {"31 days", skip(TimeSpan::FromDays(31))}});
  cheatTime = rows.Widget("TimeLeftText")->GetComponent<TimeElement>();
  debugTimeLabel = rows.Text();

  std::vector<std::string> names;
  for (const auto& box : GachaBoxes) names.push_back(box->idLabel);
  ShowOptions(*caseDropdown, std::move(names));
  AddListener<TimeCheatEvent>(*eventBus, {this, &QAOverlayCasesElement::OnTimeCheatEvent}, Owner());
}

void QAOverlayCasesElement::AddQuickCase(PanelRows& line, std::string_view label) {
  const auto box = Find(GachaBoxes, [&](const auto& each) { return each->idLabel == label; });
  if (!box) return;
  PanelRows column = line.Group();
  column.Copy(boxTemplate)->GetComponent<GachaBox2DElement>()->Setup(*box);
  column.Button(Concat("Add ", box->idLabel), {this, [this, box] { AddCase(*box); }});
}

void QAOverlayCasesElement::AddCase(const config::GachaBoxTemplate& box) {
  Cheat(CheatType::ForceGachaBox, static_cast<int>(box.id));
}

void QAOverlayCasesElement::HandleAddDropdownCaseSelected() {
  if (const Ptr<config::GachaBoxTemplate> box = GetSafe(GachaBoxes, caseDropdown->Value())) AddCase(*box);
}

void QAOverlayCasesElement::HandleSkip(TimeSpan span) {
  Cheat(CheatType::SkipTime, TruncToInt(span.TotalMinutes()));
  RefreshSkipTime();
}

void QAOverlayCasesElement::RefreshSkipTime() {
  const TimeSpan skipped = userDebugData->GetDebugCheatSkipTimespan();
  cheatTime->Owner()->SetActive(skipped > TimeSpan());  // hidden at zero, because it would show "Ended"
  cheatTime->SetTimeText(skipped);
  const DateTime now = vexorTime->ExecutionTimestamp() + skipped;
  debugTimeLabel->SetText(Concat(LongTime(now, Lang::Culture()), " ", ShortDate(now, Lang::Culture())));
  debugTimeLabel->SetTint(skipped == TimeSpan() ? Color{} : Color{1, 0, 0, 1});
}

}  // namespace lumaro
