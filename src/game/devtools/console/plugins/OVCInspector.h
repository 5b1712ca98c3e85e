#pragma once
#include "core/logging/LogEntryReference.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

class OVConsole;

// Shows the selected log line in place of the log, with its stack trace and a copy button.
class OVCInspector final : public Component {
 public:
  void OnStarted() override;

 private:
  void OnLogSelectedHandler(LogEntryReference log);
  void DrawGuiBodyHandler(float width, float height, float scale);
  void DrawLogInspection(const LogEntry& log, float width);

  Ref<OVConsole> console;
  LogEntryReference focusedLog;
  Vec2 scrollPosition;
};

}  // namespace lumaro
