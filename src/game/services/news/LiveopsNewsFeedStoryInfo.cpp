#include "game/services/news/LiveopsNewsFeedStoryInfo.h"

#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/imagestreaming.h"

namespace lumaro {

void LiveopsNewsFeedStoryInfo::Setup(Ptr<NewsFeedStory> story, DateTime firstListed) {
  Story = std::move(story);
  timeAdded = firstListed;
}

Ptr<imagestreaming::StreamableImage> LiveopsNewsFeedStoryInfo::FeedImage() const {
  if (const auto* story = As<newsfeed::ContentStory>(Story.get())) {
    for (newsfeed::BaseNewsFeedStoryContent& content : story->titleContent) {
      const auto* picture = As<newsfeed::StreamableImageNewsFeedStoryContent>(&content);
      if (picture) return picture->image;
    }
  }
  return Story ? Story->image : nullptr;
}

const config::NewsFeedStoryTemplate* LiveopsNewsFeedStoryInfo::Templates() const {
  const config::NewsFeedConfigTemplate* settings = gameConfig->NewsFeedConfig.get();
  if (!settings) return nullptr;
  if (As<newsfeed::MultiImageTextStory>(Story.get())) return settings->LiveopsNewsFeedTemplates();
  if (As<newsfeed::ContentStory>(Story.get())) return settings->LiveopsContentNewsFeedTemplates();
  return nullptr;
}

assets::EngineAsset* LiveopsNewsFeedStoryInfo::FeedPrefab() const {
  const config::NewsFeedStoryTemplate* templates = Templates();
  return templates ? templates->feedPrefab() : nullptr;
}

assets::EngineAsset* LiveopsNewsFeedStoryInfo::PopupPrefab() const {
  const config::NewsFeedStoryTemplate* templates = Templates();
  return templates ? templates->popupPrefab() : nullptr;
}

}  // namespace lumaro
