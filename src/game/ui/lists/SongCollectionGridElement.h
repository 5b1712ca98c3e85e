#pragma once
#include "core/tasks/Waiting.h"
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

// Creates one copy of a template for each record, as siblings of the template. It creates all copies at once or one per
// frame:
//   grid = engineFactory->Instantiate<SongCollectionGridElement<SongTile, Ptr<BeatmapTemplate>>>();
template <class T, class Y>
class SongCollectionGridElement final : public Object {
 public:
  void Setup(std::vector<Y> beatmaps, const Ref<T>& elementPrefab, Callback<T*, Y> onElementCreated,
             bool staggerCreationOverFrames) {
    Clear();
    elementPrefab->Owner()->SetActive(false);
    runner->StartCoroutine(
        Create(std::move(beatmaps), elementPrefab, std::move(onElementCreated), staggerCreationOverFrames));
  }
  void Clear() {
    ++timesCleared;
    for (const Ref<T>& element : std::exchange(elements, {}))
      if (element) Destroy(element->Owner());
  }
  const std::vector<Ref<T>>& Elements() const { return elements; }

 private:
  Task<> Create(std::vector<Y> beatmaps, Ref<T> prefab, Callback<T*, Y> onElementCreated, bool staggered) {
    const int mine = timesCleared;
    for (const Y& beatmap : beatmaps) {
      if (mine != timesCleared || !prefab) co_return;
      T* element = engineFactory->InstantiateFromPrefab(prefab, prefab->Placement()->Parent());
      element->Owner()->SetActive(true);
      elements.push_back(element);
      onElementCreated(element, beatmap);
      if (staggered) co_await NextFrame();
    }
  }

  Inject<EngineFactory> engineFactory;
  Inject<ICoroutineRunner> runner;
  std::vector<Ref<T>> elements;
  int timesCleared = 0;
};

}  // namespace lumaro
