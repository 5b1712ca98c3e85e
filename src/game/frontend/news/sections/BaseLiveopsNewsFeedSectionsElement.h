#pragma once
#include "engine/ui/LinearLayoutGroup.h"
#include "game/frontend/news/sections/NewsfeedElementBehaviourActions.h"
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

class LiveopsNewsFeedSectionElement_Text;
class LiveopsNewsFeedStoryInfo;

// The body of a story: a column of sections. Each section is a copy of an inactive template. Sections without a
// template are left out. The sections are created in the frame after Setup().
class BaseLiveopsNewsFeedSectionsElement : public Component {
 public:
  void Setup(const Ref<LiveopsNewsFeedStoryInfo>& story, NewsfeedElementBehaviourActions actions);
  void CleanupUI();  // destroys the sections

  void OnStarted() override { RefreshIfNecessary(); }
  void OnUpdate() override { RefreshIfNecessary(); }

 protected:
  virtual void SetupUI() = 0;
  void RefreshLayout();

  // Adds a copy of `prefab` at the end and returns it. Returns null if `prefab` is null.
  template <class T> T* AddSection(const Ref<T>& prefab) {
    if (!prefab) return nullptr;
    T* section = engineFactory->InstantiateFromPrefab(prefab, prefab->Placement()->Parent());
    section->Owner()->SetActive(true);
    elements.push_back(section->Owner());
    return section;
  }

  Ref<LiveopsNewsFeedSectionElement_Text> headerPrefab, bodyTextPrefab;
  Ref<LiveopsNewsFeedStoryInfo> newsFeedStoryInfo;
  NewsfeedElementBehaviourActions behaviourActions;

 private:
  void RefreshIfNecessary();

  Inject<EngineFactory> engineFactory;
  Ref<VerticalLayoutGroup> parentLayoutGroup;  // can be null

  std::vector<Ref<SceneObject>> elements;
  bool needsRefresh = false;

 public:
  using Self = BaseLiveopsNewsFeedSectionsElement;
  using Authored = Fields<Component, &Self::headerPrefab, &Self::bodyTextPrefab, &Self::parentLayoutGroup>;
};

}  // namespace lumaro
