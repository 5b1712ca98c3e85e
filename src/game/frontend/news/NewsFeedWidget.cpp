#include "game/frontend/news/NewsFeedWidget.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/news/NewsStoryOpener.h"
#include "game/services/news/LiveopsNewsController.h"
#include "game/text/SwayText.h"
#include "game/ui/images/StreamedPicture.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/interface.h"

namespace lumaro {

void NewsFeedWidget::OnInjected() {
  if (newsFeedWidgetButton) newsFeedWidgetButton->AddListener({this, &Self::NewsFeedWidgetPressed});
  AutoSignalDetach::Add(*newsContentChanged, {this, &Self::OnNewsContentChanged}, *this);
}

void NewsFeedWidget::OnNewsContentChanged(NewsContentChanged) { Refresh(); }

void NewsFeedWidget::Refresh() {
  newsFeedStory = newsController->GetNewsFeedForPlaySongScreenWidget();
  const bool isShown = newsFeedStory && newsController->ShouldShowNewsFeedHudWidget();
  Owner()->SetActive(isShown);
  if (!isShown) return;
  const config::NewsFeedHudElementTemplate& element =
      *newsController->GetHudElementsForNewsStoryId(newsFeedStory->Story->id);
  SetWidgetImage(element);
  if (newsFeedWidgetText) newsFeedWidgetText->SetLoc(element.Title());
}

void NewsFeedWidget::SetWidgetImage(const config::NewsFeedHudElementTemplate& element) {
  if (newsFeedWidgetImage && element.Image && ActiveInHierarchy()) newsFeedWidgetImage->Load(element.Image);
}

void NewsFeedWidget::NewsFeedWidgetPressed() { coroutineRunner->StartCoroutine(ShowNewsFeedDialog(newsFeedStory)); }

Task<> NewsFeedWidget::ShowNewsFeedDialog(Ref<LiveopsNewsFeedStoryInfo> story) {
  co_await storyOpener->Open(story, {.lockId = "OpenNewsFeedWidgetDialogPopup"});
}

}  // namespace lumaro
