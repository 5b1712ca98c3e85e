// The three kinds of story elements. Each shows the story's title and date, and what its comment says.
#pragma once
#include "game/frontend/news/BaseLiveopsNewsFeedElement.h"

namespace lumaro {

class ContentStoryNewsFeedSectionsElement;
class StreamableImageUI;

// Shows the header image of any story.
class LiveOpsNewsFeedElement final : public BaseLiveopsNewsFeedElement {
 public:
  void CleanupUI() override;

 private:
  void SetupUI(LiveopsNewsFeedStoryInfo* info) override;

  Ref<StreamableImageUI> headerStreamableImage;  // can be null

 public:
  using Authored = Fields<BaseLiveopsNewsFeedElement, &LiveOpsNewsFeedElement::headerStreamableImage>;
};

// Shows the content blocks of a ContentStory: those of its title or those of its body.
class ContentStoryNewsFeedElement final : public BaseLiveopsNewsFeedElement {
 public:
  void CleanupUI() override;

 private:
  void SetupUI(LiveopsNewsFeedStoryInfo* info) override;

  Ref<ContentStoryNewsFeedSectionsElement> contentStoryNewsFeedSectionsElement;
  bool isTitleContent = false;

 public:
  using Self = ContentStoryNewsFeedElement;
  using Authored =
      Fields<BaseLiveopsNewsFeedElement, &Self::contentStoryNewsFeedSectionsElement, &Self::isTitleContent>;
};

// Shows the header image and the sections of a MultiImageTextStory.
class MultiImageTextStoryNewsFeedElement final : public BaseLiveopsNewsFeedElement {
 public:
  void CleanupUI() override;

 private:
  void SetupUI(LiveopsNewsFeedStoryInfo* info) override;

  Ref<StreamableImageUI> headerStreamableImage;  // can be null

 public:
  using Authored = Fields<BaseLiveopsNewsFeedElement, &MultiImageTextStoryNewsFeedElement::headerStreamableImage>;
};

}  // namespace lumaro
