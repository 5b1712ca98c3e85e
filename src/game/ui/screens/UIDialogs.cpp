#include "game/ui/screens/UIDialogs.h"

namespace lumaro {

void UIDialogs::AddDialog(UIDialog& dialog) {
  if (dialog.State() == ScreenState::TransitioningOut) return;  // it cannot open again before it has closed
  dialogs.push_back(&dialog);
  dialog.OnDialogClose.AddUnique(this, &UIDialogs::OnDialogClose);
}

void UIDialogs::OnDialogClose(UIDialog* closed) {
  std::erase(dialogs, Ref<UIDialog>(closed));  // has several entries if an open dialog was asked to open again
}

Task<> CloseAndWait(Ref<UIScreen> screen) {
  while (screen && screen->State() == ScreenState::TransitioningIn) co_await NextFrame();
  if (screen && screen->CanClose()) screen->Close();
  while (screen && screen->State() != ScreenState::Inactive) co_await NextFrame();
}

Task<> UIDialogs::CloseAllDialogs() {
  for (const Ref<UIDialog>& dialog : std::vector(dialogs)) co_await CloseAndWait(dialog);
}

bool UIDialogs::HasOtherDialogsApartFrom(const UIDialog* dialog) const {
  return std::ranges::any_of(dialogs, [dialog](const Ref<UIDialog>& open) { return open && open.get() != dialog; });
}

bool UIDialogs::ShouldUse3dSceneForBgBlur() const {
  return std::ranges::any_of(
      dialogs, [](const Ref<UIDialog>& open) { return open && open->ShouldUse3dSceneForBgBlur(); });
}

}  // namespace lumaro
