#pragma once
#include "game/frontend/news/BaseLiveopsNewsFeedElement.h"
#include "game/ui/lists/SwayListFiller.h"

namespace lumaro {

class LiveopsNewsController;
class LiveopsNewsFeedDialog;
class NewsStoryOpener;
struct NewsContentChanged;

// The list of stories on the News tab. It is created each time the tab is selected, and again when the news change.
// Stories whose row template cannot be loaded are left out. Row templates and dialogs are kept until the list is
// destroyed.
class LiveopsNewsFeedFlowListFiller final
    : public SwayListFiller<BaseLiveopsNewsFeedElement, Ref<LiveopsNewsFeedElementConfig>> {
 public:
  enum class State { Uninitialised, Initialised, Refreshing, Refreshed };

  void SetIsActiveOnView(bool isActive);  // false clears the list
  bool CanRefresh() const { return state == State::Initialised || state == State::Refreshed; }

  void OnCreated() override;
  void OnStarted() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  using Base = SwayListFiller<BaseLiveopsNewsFeedElement, Ref<LiveopsNewsFeedElementConfig>>;
  using Rows = std::vector<Ref<LiveopsNewsFeedElementConfig>>;

  void OnNewsContentChanged(NewsContentChanged);
  Task<> LoadAndRefresh();
  Task<> LoadRowTemplate(Ptr<EngineAsset> asset);
  Rows GenerateNewsFeedConfig();
  void SetupList(Rows rows);
  Ref<BaseLiveopsNewsFeedElement> RowTemplateOf(const LiveopsNewsFeedElementConfig& row) const;
  Ref<BaseLiveopsNewsFeedElement> GetItemPrefab(int index) override;
  void NewsItemClicked(BaseLiveopsNewsFeedElement* newsFeedElement);
  Task<> OpenNewsFeedDialog(Ref<LiveopsNewsFeedStoryInfo> newsFeedStoryInfo);

  Inject<DrovikAssetLoader> drovikAssetLoader;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<LiveopsNewsController> newsController;
  Inject<NewsStoryOpener> storyOpener;
  Inject<Signal<NewsContentChanged>> newsContentChangedSignal;

  std::vector<Ref<SceneObject>> loadingDisplay;  // shown until the list has been created
  std::vector<Ref<SceneObject>> noNewsDisplay;

  State state = State::Uninitialised;
  // Both are keyed by the asset's id.
  OrderedMap<std::string, Ref<DrovikAssetObjectWrapper<BaseLiveopsNewsFeedElement>>> elementPrefabs;
  OrderedMap<std::string, Ref<LiveopsNewsFeedDialog>> elementDialogs;
  bool needsRefresh = false;
  bool isActiveOnView = false;

 public:
  using Self = LiveopsNewsFeedFlowListFiller;
  using Authored = Fields<Base, &Self::loadingDisplay, &Self::noNewsDisplay>;
};

}  // namespace lumaro
