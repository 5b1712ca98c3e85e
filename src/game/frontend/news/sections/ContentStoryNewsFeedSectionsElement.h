#pragma once
#include "game/frontend/news/sections/BaseLiveopsNewsFeedSectionsElement.h"
#include "game/frontend/news/sections/ButtonSections.h"
#include "game/frontend/news/sections/MediaSections.h"

namespace lumaro {

// Creates one section for each block of a ContentStory. Leaves out empty texts, generic blocks, and buttons with an
// unknown action.
class ContentStoryNewsFeedSectionsElement final : public BaseLiveopsNewsFeedSectionsElement {
 public:
  // With `showsTitleContent`, shows the blocks of the title, otherwise those of the body.
  void Setup(const Ref<LiveopsNewsFeedStoryInfo>& story, bool showsTitleContent,
             NewsfeedElementBehaviourActions actions);

 private:
  void SetupUI() override;
  void RefreshNewsFeedStoryVisuals(const newsfeed::ContentStory* contentStory);
  Ref<LiveopsNewsFeedSectionElement> GetSectionPrefabForContent(
      const newsfeed::BaseNewsFeedStoryContent& content) const;
  void OnElementSizeUpdated(LiveopsNewsFeedSectionElement*) { RefreshLayout(); }

  Ref<LiveopsNewsFeedSectionElement_URLButton> urlButtonPrefab;
  Ref<LiveopsNewsFeedSectionElement_DeeplinkButton> deeplinkButtonPrefab;
  Ref<LiveopsNewsFeedSectionElement_ActionButton> actionButtonPrefab;
  Ref<LiveopsNewsFeedSectionElement_Video> videoPrefab;
  Ref<LiveopsNewsFeedSectionElement_StreamableImage> streamableImageSectionPrefab;

  bool isTitleContent = false;

 public:
  using Self = ContentStoryNewsFeedSectionsElement;
  using Authored = Fields<BaseLiveopsNewsFeedSectionsElement, &Self::urlButtonPrefab, &Self::deeplinkButtonPrefab,
                          &Self::actionButtonPrefab, &Self::videoPrefab, &Self::streamableImageSectionPrefab>;
};

}  // namespace lumaro
