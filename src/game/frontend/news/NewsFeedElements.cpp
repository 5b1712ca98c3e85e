#include "game/frontend/news/NewsFeedElements.h"

#include "game/frontend/news/sections/ContentStoryNewsFeedSectionsElement.h"
#include "game/ui/images/StreamedPicture.h"
#include "model/imagestreaming.h"

namespace lumaro {

template <class TStory>
static LiveopsNewsFeedStoryInfo* IfStoryIs(LiveopsNewsFeedStoryInfo* info) {
  return info && As<TStory>(info->Story.get()) ? info : nullptr;
}

void LiveOpsNewsFeedElement::SetupUI(LiveopsNewsFeedStoryInfo* info) {
  ShowTitleAndDate(info);
  if (!info || !headerStreamableImage) return;
  const Ptr<imagestreaming::StreamableImage> picture = info->FeedImage();
  headerStreamableImage->Owner()->SetActive(picture != nullptr);
  headerStreamableImage->Load(picture);
}

void LiveOpsNewsFeedElement::CleanupUI() {
  BaseLiveopsNewsFeedElement::CleanupUI();
  if (headerStreamableImage) headerStreamableImage->Cleanup();
}

void ContentStoryNewsFeedElement::SetupUI(LiveopsNewsFeedStoryInfo* info) {
  info = IfStoryIs<newsfeed::ContentStory>(info);
  ShowTitleAndDate(info);
  if (info) contentStoryNewsFeedSectionsElement->Setup(info, isTitleContent, behaviourActions);
  else CleanupUI();
}

void ContentStoryNewsFeedElement::CleanupUI() {
  BaseLiveopsNewsFeedElement::CleanupUI();
  contentStoryNewsFeedSectionsElement->CleanupUI();
}

void MultiImageTextStoryNewsFeedElement::SetupUI(LiveopsNewsFeedStoryInfo* info) {
  info = IfStoryIs<newsfeed::MultiImageTextStory>(info);
  ShowTitleAndDate(info);
  if (!info) {
    CleanupUI();
    return;
  }
  if (headerStreamableImage) headerStreamableImage->Load(info->FeedImage());
  if (newsFeedSectionsElement) newsFeedSectionsElement->Setup(info, behaviourActions);
}

void MultiImageTextStoryNewsFeedElement::CleanupUI() {
  BaseLiveopsNewsFeedElement::CleanupUI();
  if (headerStreamableImage) headerStreamableImage->Cleanup();
}

}  // namespace lumaro
