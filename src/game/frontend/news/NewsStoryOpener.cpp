#include "game/frontend/news/NewsStoryOpener.h"

#include "game/services/news/LiveopsNewsFeedStoryInfo.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

Task<Ref<LiveopsNewsFeedDialog>> NewsStoryOpener::Open(Ref<LiveopsNewsFeedStoryInfo> story, Options options) {
  if (!story || !story->HasPopupPrefab()) co_return nullptr;
  Ref<LiveopsNewsFeedDialog> dialog = options.dialogToReuse;
  InteractionLock lock(*eventBus, options.lockId);
  if (dialog) co_await dialog->EnsureInitialisedCoroutine();
  else dialog = co_await engineFactory->InstantiateOnDialogLayer<LiveopsNewsFeedDialog>(story->PopupPrefab());
  lock.End();
  if (!dialog || !dialog->CanEnter()) co_return nullptr;
  dialog->Setup(story, options.destroyOnClose, options.onClose);
  dialog->Enter();
  co_return dialog;
}

}  // namespace lumaro
