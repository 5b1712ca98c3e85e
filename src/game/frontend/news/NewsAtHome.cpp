#include "game/frontend/news/NewsAtHome.h"

#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/news/NewsStoryOpener.h"
#include "game/services/news/LiveopsNewsController.h"
#include "logic/requirements/Requirements.h"
#include "model/config/game.h"

namespace lumaro {

void NewsAtHome::OnInjected() { popups->Add(HomePopup::News, {this, &NewsAtHome::TryShowStory}); }

bool NewsAtHome::TryShowStory(Callback<> next) {
  LiveopsNewsFeedStoryInfo* story = newsController->GetNewsFeedToPopup();
  if (!story || !requirements->IsRequirementsMet(gameConfig->GetSharedRequirementById(allowedToPopupNewsfeedId)))
    return false;
  coroutineRunner->StartCoroutine(ShowNewsFeedStoryItem(story, std::move(next)));
  return true;
}

Task<> NewsAtHome::ShowNewsFeedStoryItem(Ref<LiveopsNewsFeedStoryInfo> story, Callback<> next) {
  const auto onClose = [this, next](LiveopsNewsFeedDialogCloseResults results) {
    if (results.NewsfeedClosingWillContinueProcessing) popups->FinishedPostTransitionPopups();
    else next();
  };
  const NewsStoryOpener::Options options{.lockId = "OpenNewsFeedDialogPopup", .onClose = {this, onClose}};
  if (co_await storyOpener->Open(story, options)) co_return;
  story->ShouldPopup = false;  // otherwise the popup queue would try this story again and again
  next();
}

}  // namespace lumaro
