#include "game/frontend/news/sections/ContentStoryNewsFeedSectionsElement.h"

#include "game/app/SwayURLHandler.h"
#include "game/services/news/LiveopsNewsFeedStoryInfo.h"

namespace lumaro {

void ContentStoryNewsFeedSectionsElement::Setup(
    const Ref<LiveopsNewsFeedStoryInfo>& story, bool showsTitleContent, NewsfeedElementBehaviourActions actions) {
  isTitleContent = showsTitleContent;
  BaseLiveopsNewsFeedSectionsElement::Setup(story, std::move(actions));
}

void ContentStoryNewsFeedSectionsElement::SetupUI() {
  RefreshNewsFeedStoryVisuals(newsFeedStoryInfo ? As<newsfeed::ContentStory>(newsFeedStoryInfo->Story.get()) : nullptr);
}

void ContentStoryNewsFeedSectionsElement::RefreshNewsFeedStoryVisuals(const newsfeed::ContentStory* contentStory) {
  if (!contentStory) {
    Owner()->SetActive(false);
    return;
  }
  const auto& blocks = isTitleContent ? contentStory->titleContent : contentStory->bodyContent;
  Owner()->SetActive(!blocks.empty());
  for (const newsfeed::BaseNewsFeedStoryContent& content : blocks) {
    LiveopsNewsFeedSectionElement* section = AddSection(GetSectionPrefabForContent(content));
    if (!section) continue;
    section->OnSizeUpdated.Add(this, &Self::OnElementSizeUpdated);
    section->SetupForContent(content, behaviourActions);
  }
}

Ref<LiveopsNewsFeedSectionElement> ContentStoryNewsFeedSectionsElement::GetSectionPrefabForContent(
    const newsfeed::BaseNewsFeedStoryContent& content) const {
  const auto* text = As<const newsfeed::TextNewsFeedStoryContent>(&content);
  if (text && !text->text.empty()) return bodyTextPrefab;
  if (As<const newsfeed::StreamableImageNewsFeedStoryContent>(&content)) return streamableImageSectionPrefab;
  if (As<const newsfeed::StreamableVideoNewsFeedStoryContent>(&content)) return videoPrefab;
  if (const auto* link = As<const newsfeed::URLButtonStoryContent>(&content)) {
    if (SwayURLHandler::IsDeeplinkUrl(link->url)) return deeplinkButtonPrefab;
    if (SwayURLHandler::IsActionUrl(link->url)) return actionButtonPrefab;
    return urlButtonPrefab;
  }
  const auto* action = As<const newsfeed::ActionButtonNewsFeedStoryContent>(&content);
  if (action && NewsfeedActions::IsValidAction(action->action)) return actionButtonPrefab;
  return nullptr;
}

}  // namespace lumaro
