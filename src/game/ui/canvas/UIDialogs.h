#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

// The dialogs that are open on a canvas, in the order in which they came.
class UIDialogs final : public Object {
 public:
  int DialogCount() const { return static_cast<int>(dialogs.size()); }
  void AddDialog(UIDialog& dialog);     // until its close is asked for
  void ClearAll() { dialogs.clear(); }  // closes nothing
  Task<> CloseAllDialogs();             // one after another, the oldest first
  bool HasOtherDialogsApartFrom(const UIDialog* dialog) const;
  bool ShouldUse3dSceneForBgBlur() const;

 private:
  void OnDialogClose(UIDialog* closed);

  std::vector<Ref<UIDialog>> dialogs;
};

// Closes a screen that is open or about to be, and ends when it is out.
Task<> CloseAndWait(Ref<UIScreen> screen);

}  // namespace lumaro
