#include "game/frontend/news/NewsStoryOpener.h"

#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/services/gifts/DeeplinkRewardClientSystem.h"
#include "game/services/news/LiveopsNewsFeedStoryInfo.h"
#include "game/ui/input/InteractionLock.h"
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
  if (!options.onClose) options.onClose = {this, &NewsStoryOpener::PresentGift};
  dialog->Setup(story, options.destroyOnClose, options.onClose);
  dialog->Enter();
  co_return dialog;
}

void NewsStoryOpener::PresentGift(LiveopsNewsFeedDialogCloseResults results) {
  if (results.NewsfeedClosingWillContinueProcessing || !gifts->HasRewardsToCollect()) return;
  if (mainMenu->SongFlowActive()) popups->ShowPostTransitionPopupsIfNotAlready();
  else coroutineRunner->StartCoroutine(mainMenu->StartFlow(MainMenuModel::Tab::Main));
}

}  // namespace lumaro
