#include "game/devtools/console/canvas/list/OVConsoleUILogItem.h"

#include "core/text/Utf16.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/LinearLayoutGroup.h"
#include "game/devtools/console/LogEntryExtensions.h"

namespace lumaro {

void OVConsoleUILogItem::OnCreated() {
  if (clickButton) clickButton->OnClick.Add(this, &OVConsoleUILogItem::LogItemClicked);
}

std::string OVConsoleUILogItem::GetLogString(const LogEntry& entry, bool includeRepeats) {
  return std::string(Utf16Prefix(LogEntryExtensions::GetMessageToShowInLog(entry, includeRepeats), MaxLogLen));
}

void OVConsoleUILogItem::ShowText(const LogEntry& entry, bool includeRepeats) {
  if (!textField) return;
  textField->plain = true;
  textField->SetText(GetLogString(entry, includeRepeats));
  textField->SetTint(LogEntryExtensions::GetColorForLevel(entry));
}

void OVConsoleUILogItem::Setup(LogEntryReference log, const LogEntry& entry, float height) {
  consoleLog = log;
  ShowText(entry, /*includeRepeats=*/true);
  GetRectTransform().SetSizeDelta({0, height});
}

void OVConsoleUILogItem::LogRepeatsChanged() {
  if (const std::optional<LogEntry> entry = consoleLog.Find()) ShowText(*entry, /*includeRepeats=*/true);
}

float OVConsoleUILogItem::GetPreferredHeight(const LogEntry& entry, float widthOfAvailableSpace) {
  const Padding padding = layoutGroup ? layoutGroup->Border() : Padding();
  ShowText(entry, /*includeRepeats=*/false);
  const float width = widthOfAvailableSpace - padding.left - padding.right;
  const float textHeight = textField ? textField->PreferredSize(width).y : 0;
  return std::ceil(textHeight) + padding.top + padding.bottom;
}

}  // namespace lumaro
