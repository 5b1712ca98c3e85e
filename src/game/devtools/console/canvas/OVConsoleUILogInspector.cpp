#include "game/devtools/console/canvas/OVConsoleUILogInspector.h"

#include "core/text/Utf16.h"
#include "engine/app/Application.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/devtools/console/LogEntryExtensions.h"

namespace lumaro {

void OVConsoleUILogInspector::OnCreated() {
  if (backButton) backButton->OnClick.Add(this, &OVConsoleUILogInspector::BackButtonPressed);
  if (copyButton) copyButton->OnClick.Add(this, &OVConsoleUILogInspector::CopyButtonPressed);
  Owner()->SetActive(false);
}

void OVConsoleUILogInspector::ShowForLog(LogEntryReference consoleLog) {
  const std::optional<LogEntry> entry = consoleLog.Find();
  Owner()->SetActive(entry.has_value());
  if (!entry) return;
  message = entry->message;
  stack = entry->stackTrace.IsEmpty() ? "Stack trace disabled" : entry->stackTrace.ToString();
  if (scrollingContent) scrollingContent->SetAnchoredPosition({});
  if (messageTextField) {
    messageTextField->plain = true;
    std::string text;
    AssignUtf8(text, message);
    messageTextField->SetText(text);
    messageTextField->SetTint(LogEntryExtensions::GetColorForLevel(*entry));
  }
  if (callstackTextField) {
    callstackTextField->plain = true;
    callstackTextField->SetText(stack);
  }
}

void OVConsoleUILogInspector::CloseInspector() {
  OnLogInspectorClosed.Dispatch();
  Owner()->SetActive(false);
}

void OVConsoleUILogInspector::CopyButtonPressed() { Application::SetCopyBuffer(Concat(message, "\n", stack)); }

}  // namespace lumaro
