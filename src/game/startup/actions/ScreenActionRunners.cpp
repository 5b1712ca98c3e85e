#include "game/startup/actions/ScreenActionRunners.h"

#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/ui/EngineFactory.h"
#include "game/ui/InteractionLocker.h"
#include "model/assets.h"

namespace lumaro {

static constexpr const char* kLock = "ShowDialogActionRunner";

// What is shown gets the services of the menus or of the song, whichever the player is in.
static EngineFactory& FactoryOfScene(EngineFactory& ofSession) {
  return DiSceneContext::Exists() ? *(*DiSceneContext::Current)->Container()->Resolve<EngineFactory>() : ofSession;
}

Task<> ShowDialogActionRunner::RunAction(Ptr<Action> action, Ref<ActionRequest>) {
  eventBus->Fire(BeginInteractionLock{kLock});
  Ref<UIDialog> dialog = co_await FactoryOfScene(*engineFactory).InstantiateOnDialogLayer<UIDialog>(action->Dialog());
  eventBus->Fire(EndInteractionLock{kLock});
  if (!dialog) co_return;
  Completion<> closed;
  const Callback<UIScreen*> onGone{this, [closed](UIScreen*) mutable { closed.Set(); }};
  dialog->OnScreenClose.Add(onGone);
  dialog->OnScreenDestroy.Add(onGone);
  dialog->SetDestroyOnTransitionOut(true);
  dialog->Enter();
  co_await closed;
}

}  // namespace lumaro
