#include "game/frontend/news/sections/MultiImageTextStoryNewsFeedSectionsElement.h"

#include "game/frontend/news/sections/MediaSections.h"
#include "game/services/news/LiveopsNewsFeedStoryInfo.h"
#include "game/ui/images/StreamedPicture.h"
#include "model/imagestreaming.h"

namespace lumaro {

void MultiImageTextStoryNewsFeedSectionsElement::SetupUI() {
  const auto* story = newsFeedStoryInfo ? As<newsfeed::MultiImageTextStory>(newsFeedStoryInfo->Story.get()) : nullptr;
  if (!story) return;
  const auto picture = story->secondaryImage ? story->secondaryImage : newsFeedStoryInfo->FeedImage();
  if (StreamableImageUI* image = picture ? AddSection(streamableImagePrefab) : nullptr) image->Load(picture);
  if (auto* headerText = showHeaderText ? AddSection(headerPrefab) : nullptr)
    headerText->Setup(newsFeedStoryInfo->HeaderText());
  if (auto* bodyText = AddSection(bodyTextPrefab)) bodyText->Setup(story->content);
}

}  // namespace lumaro
