#include "game/frontend/news/sections/BaseLiveopsNewsFeedSectionsElement.h"

#include "game/frontend/news/sections/MediaSections.h"
#include "game/services/news/LiveopsNewsFeedStoryInfo.h"

namespace lumaro {

void BaseLiveopsNewsFeedSectionsElement::Setup(
    const Ref<LiveopsNewsFeedStoryInfo>& story, NewsfeedElementBehaviourActions actions) {
  newsFeedStoryInfo = story;
  behaviourActions = std::move(actions);
  needsRefresh = true;
  Owner()->SetActive(true);  // a previous story without sections may have hidden it
}

void BaseLiveopsNewsFeedSectionsElement::RefreshIfNecessary() {
  if (!needsRefresh) return;
  CleanupUI();
  SetupUI();
  RefreshLayout();
}

void BaseLiveopsNewsFeedSectionsElement::CleanupUI() {
  needsRefresh = false;
  for (const Ref<SceneObject>& section : std::exchange(elements, {})) {
    if (!section) continue;
    // The object is destroyed only at the end of the frame, so take it out of the layout now.
    section->SetActive(false);
    Destroy(section);
  }
}

// Several calls in one frame cause only one layout pass.
void BaseLiveopsNewsFeedSectionsElement::RefreshLayout() {
  if (parentLayoutGroup) Layout::MarkForRebuild(*As<RectTransform>(parentLayoutGroup->Placement()));
}

}  // namespace lumaro
