#pragma once
#include "core/logging/LogEntryReference.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

// The page of the canvas view that shows one log line: its message, its stack trace and a copy button.
// The component hides its object in OnCreated, so the object must be active in the template.
class OVConsoleUILogInspector final : public Component {
 public:
  Signal<> OnLogInspectorClosed;
  void ShowForLog(LogEntryReference consoleLog);  // hides the page when the log no longer has this line
  void CloseInspector();
  void OnCreated() override;

 private:
  void BackButtonPressed() { CloseInspector(); }
  void CopyButtonPressed();

  Ref<Button> backButton, copyButton;
  Ref<Label> messageTextField, callstackTextField;
  Ref<RectTransform> scrollingContent;
  std::string message, stack;  // copies, because the log may remove the line while it is shown

 public:
  using Self = OVConsoleUILogInspector;
  using Authored = Fields<Component, &Self::backButton, &Self::copyButton, &Self::messageTextField,
                          &Self::callstackTextField, &Self::scrollingContent>;
};

}  // namespace lumaro
