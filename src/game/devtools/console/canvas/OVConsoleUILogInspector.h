#pragma once
#include "core/logging/LogEntryReference.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

// The canvas view's page for one log line: its message, its stack trace and a copy button.
// It hides itself when it is created, so it must be active in the template.
class OVConsoleUILogInspector final : public Component {
 public:
  Signal<> OnLogInspectorClosed;
  void ShowForLog(LogEntryReference consoleLog);  // hides the page when the ring does not have that line
  void CloseInspector();
  void OnCreated() override;

 private:
  void BackButtonPressed() { CloseInspector(); }
  void CopyButtonPressed();

  Ref<Button> backButton, copyButton;
  Ref<Label> messageTextField, callstackTextField;
  Ref<RectTransform> scrollingContent;
  std::string message, stack;  // copies: the line may leave the ring while it is shown

 public:
  using Self = OVConsoleUILogInspector;
  using Authored = Fields<Component, &Self::backButton, &Self::copyButton, &Self::messageTextField,
                          &Self::callstackTextField, &Self::scrollingContent>;
};

}  // namespace lumaro
