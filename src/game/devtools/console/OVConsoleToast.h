#pragma once
#include "core/logging/LogEntryReference.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

class OVConsole;

// Shows an error line at the top of the screen for some seconds while the console is hidden. This is a separate
// component, because a hidden console does not draw.
class OVConsoleToast final : public Component {
 public:
  void Raise(LogEntryReference error);  // does nothing while another error is shown
  void Dismiss() { toastLog.Clear(); }
  LogEntryReference ToastLog() const { return toastLog; }
  void OnGui() override;

 private:
  void ShowToast(OVConsole& console, const LogEntry& error);

  LogEntryReference toastLog;
  double toastExpiry = 0;  // game time
};

}  // namespace lumaro
