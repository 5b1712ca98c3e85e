#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

// The open dialogs of a canvas, in the order in which they were opened.
class UIDialogs final : public Object {
 public:
  int DialogCount() const { return static_cast<int>(dialogs.size()); }
  void AddDialog(UIDialog& dialog);     // the dialog is removed when it starts to close
  void ClearAll() { dialogs.clear(); }  // does not close them
  Task<> CloseAllDialogs();             // closes one after another, the oldest first
  bool HasOtherDialogsApartFrom(const UIDialog* dialog) const;
  bool ShouldUse3dSceneForBgBlur() const;

 private:
  void OnDialogClose(UIDialog* closed);

  std::vector<Ref<UIDialog>> dialogs;
};

// Closes a screen that is open or opening. Ends when the screen has closed.
Task<> CloseAndWait(Ref<UIScreen> screen);

}  // namespace lumaro
