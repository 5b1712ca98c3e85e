#include "game/frontend/home/deluxe/DeluxeUnlockedStandaloneDialog.h"

#include "game/frontend/home/deluxe/DeluxeBeatmapsClient.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/motion/chain/FlowChain.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Face.h"

namespace lumaro {

void DeluxeUnlockedStandaloneDialog::Explain(ScreenManager& screens) {
  screens.RequestScreen<DeluxeUnlockedStandaloneDialog>({[](DeluxeUnlockedStandaloneDialog* dialog) {
    if (!dialog) return;
    dialog->Setup(/*explained=*/true);
    dialog->Enter();
  }});
}

Task<> DeluxeUnlockedStandaloneDialog::TransitionIn() {
  face->SetText(Lang::Tran(showExplained ? "deluxe-explained-title" : "deluxe-unlocked-title"));
  face->SetDetail(Concat(Lang::Tran("deluxe-explained"), "\n", deluxeTexts->GetUnlockText().ToString()));
  CreateAll(Flow()->steps);
  PrepareAll(Flow()->steps);  // hides what the chain will show
  return UIDialog::TransitionIn();
}

void DeluxeUnlockedStandaloneDialog::OnTransitionInComplete() {
  UIDialog::OnTransitionInComplete();
  RunWhileOpen(PlayAndClose());
}

Task<> DeluxeUnlockedStandaloneDialog::PlayAndClose() {
  InteractionLock lock(*eventBus, "Deluxe Unlock Flow");
  co_await Flow()->PlayCoroutine();
  lock.End();
  showExplained = false;
  Close();
}

}  // namespace lumaro
