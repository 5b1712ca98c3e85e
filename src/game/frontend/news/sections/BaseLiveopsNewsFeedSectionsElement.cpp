#include "game/frontend/news/sections/BaseLiveopsNewsFeedSectionsElement.h"

#include "game/frontend/news/sections/MediaSections.h"
#include "game/services/news/LiveopsNewsFeedStoryInfo.h"

namespace lumaro {

void BaseLiveopsNewsFeedSectionsElement::Setup(
    const Ref<LiveopsNewsFeedStoryInfo>& story, NewsfeedElementBehaviourActions actions) {
  newsFeedStoryInfo = story;
  behaviourActions = std::move(actions);
  needsRefresh = true;
  Owner()->SetActive(true);  // an earlier story without sections has hidden it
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
    section->SetActive(false);  // takes no room until it goes at the end of the frame
    Destroy(section);
  }
}

// The engine lays out once before the frame is drawn, however often this is asked for.
void BaseLiveopsNewsFeedSectionsElement::RefreshLayout() {
  if (parentLayoutGroup) Layout::MarkForRebuild(*As<RectTransform>(parentLayoutGroup->Placement()));
}

}  // namespace lumaro
