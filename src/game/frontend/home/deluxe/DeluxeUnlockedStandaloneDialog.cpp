#include "game/frontend/home/deluxe/DeluxeUnlockedStandaloneDialog.h"

#include "game/frontend/home/deluxe/DeluxeBeatmapsClient.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void DeluxeUnlockedStandaloneDialog::Explain(ScreenManager& screens) {
  screens.RequestScreen<DeluxeUnlockedStandaloneDialog>({[](DeluxeUnlockedStandaloneDialog* dialog) {
    if (!dialog) return;
    dialog->Setup(/*explained=*/true);
    dialog->Enter();
  }});
}

void DeluxeUnlockedStandaloneDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButton);
}

Task<> DeluxeUnlockedStandaloneDialog::TransitionIn() {
  face->SetText(Lang::Tran(std::exchange(showExplained, false) ? "deluxe-explained-title" : "deluxe-unlocked-title"));
  face->SetDetail(Concat(Lang::Tran("deluxe-explained"), "\n", deluxeTexts->GetUnlockText().ToString()));
  return UIDialog::TransitionIn();
}

}  // namespace lumaro
