#pragma once
#include "game/frontend/news/sections/BaseLiveopsNewsFeedSectionsElement.h"

namespace lumaro {

class StreamableImageUI;

// The sections of a MultiImageTextStory: a picture, the text, and the title if the template has one.
class MultiImageTextStoryNewsFeedSectionsElement final : public BaseLiveopsNewsFeedSectionsElement {
 private:
  void SetupUI() override;

  Ref<StreamableImageUI> streamableImagePrefab;
  bool showHeaderText = false;

 public:
  using Self = MultiImageTextStoryNewsFeedSectionsElement;
  using Authored = Fields<BaseLiveopsNewsFeedSectionsElement, &Self::streamableImagePrefab, &Self::showHeaderText>;
};

}  // namespace lumaro
