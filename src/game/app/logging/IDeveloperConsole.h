#pragma once
#include "core/logging/LogEntryReference.h"

namespace lumaro {

// The interface through which the rest of the game uses the developer console. It is null without --developer.
//   if (auto& console = *IDeveloperConsole::Current) console->SetVisible(true);
class IDeveloperConsole {
 public:
  static inline Static<Weak<IDeveloperConsole>> Current;
  static bool IsShown() { return *Current && (*Current)->Visible(); }

  virtual bool Visible() const = 0;
  virtual void SetVisible(bool visible) = 0;

  // These two functions may be called while a line is being logged, at any time in a frame.
  virtual void ShowInNextFrame() = 0;
  virtual void RaiseToast(LogEntryReference error) = 0;  // does nothing while another error is shown

 protected:
  ~IDeveloperConsole() = default;
};

}  // namespace lumaro
