#include "game/devtools/qa/overlay/QAOverlayDialog.h"

#include "game/ui/input/IBackButton.h"
#include "game/ui/widgets/OverlayWidget.h"

namespace lumaro {

void QAOverlayDialog::OnInjected() {
  UIScreen::OnInjected();
  for (const Ref<engine::Toggle>& tab : tabs) {
    tab->SetIsOn(tab == defaultTab);
    tab->OnValueChanged.Add({this, [this](bool) { ShowPanels(); }});
  }
  ShowPanels();
  widget->SetCloseCallback({this, [this] { CloseOnBackKey(); }});
}

void QAOverlayDialog::ShowPanels() {
  for (std::size_t i = 0; i < tabs.size(); ++i) panels.at(i)->SetActive(tabs[i]->IsOn());
}

void QAOverlayDialog::Unfold() { widget->HideVisuals(/*hide=*/false); }

// The back button removes a screen that returned NotMine. So the unfolded overlay has to add itself again.
void QAOverlayDialog::OnUpdate() {
  const bool isUnfolded = unfolded->ActiveSelf();
  if (!std::exchange(wasUnfolded, isUnfolded) && isUnfolded && backButton) backButton->AddScreen(this);
}

BackKey QAOverlayDialog::OnBackKey() { return unfolded->ActiveSelf() ? CloseOnBackKey() : BackKey::NotMine; }

}  // namespace lumaro
