#pragma once
#include "core/logging/LogEntryReference.h"

namespace lumaro {

// The developer console, as the folders below devtools see it. A game without --developer has none.
//   if (auto& console = *IDeveloperConsole::Current) console->SetVisible(true);
class IDeveloperConsole {
 public:
  static inline Static<Weak<IDeveloperConsole>> Current;
  static bool IsShown() { return *Current && (*Current)->Visible(); }

  virtual bool Visible() const = 0;
  virtual void SetVisible(bool visible) = 0;

  // These two may be called from inside a log call, which can come at any point of a frame.
  virtual void ShowInNextFrame() = 0;
  virtual void RaiseToast(LogEntryReference error) = 0;  // does nothing while a toast is shown

 protected:
  ~IDeveloperConsole() = default;
};

}  // namespace lumaro
