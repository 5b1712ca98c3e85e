#include "game/frontend/news/LiveopsNewsFeedFlowListFiller.h"

#include "game/app/GameObjectUtils.h"
#include "game/app/events/AutoDetach.h"
#include "game/frontend/news/NewsStoryOpener.h"
#include "game/services/news/LiveopsNewsController.h"

namespace lumaro {

void LiveopsNewsFeedFlowListFiller::OnCreated() {
  Base::OnCreated();
  SetupList({});
}

void LiveopsNewsFeedFlowListFiller::OnStarted() {
  state = State::Initialised;
  needsRefresh = true;
  AutoSignalDetach::Add(*newsContentChangedSignal, {this, &Self::OnNewsContentChanged}, *this);
}

void LiveopsNewsFeedFlowListFiller::OnNewsContentChanged(NewsContentChanged) { needsRefresh = true; }

void LiveopsNewsFeedFlowListFiller::SetIsActiveOnView(bool isActive) {
  isActiveOnView = isActive;
  if (isActive) return;
  Clear();
  needsRefresh = true;
}

void LiveopsNewsFeedFlowListFiller::OnUpdate() {
  if (!isActiveOnView || !needsRefresh || !CanRefresh()) return;
  needsRefresh = false;
  state = State::Refreshing;
  coroutineRunner->StartCoroutine(LoadAndRefresh());
}

// Collects the rows in a local list, because the player can leave the tab while row templates are loading.
Task<> LiveopsNewsFeedFlowListFiller::LoadAndRefresh() {
  Rows rows = GenerateNewsFeedConfig();
  OrderedSet<std::string> tried;
  for (const Ref<LiveopsNewsFeedElementConfig>& row : rows) {
    EngineAsset* asset = row->NewsFeedStoryInfo->FeedPrefab();
    if (asset && !elementPrefabs.contains(asset->id) && tried.Add(asset->id)) co_await LoadRowTemplate(asset);
  }
  std::erase_if(rows, [this](const auto& row) { return !RowTemplateOf(*row); });
  state = State::Refreshed;
  if (isActiveOnView) SetupList(std::move(rows));
}

Task<> LiveopsNewsFeedFlowListFiller::LoadRowTemplate(Ptr<EngineAsset> asset) {
  const auto keep = [this, asset](ObjectLoadResult<DrovikAssetObjectWrapper<BaseLiveopsNewsFeedElement>> loaded) {
    if (loaded.IsError() || !loaded.Object->Object()) {
      Logger::WarnCh("news", "Stories are left out, because their row cannot be loaded:", asset->id, loaded.Error);
      return;
    }
    elementPrefabs[asset->id] = loaded.Object;
    pool->PrePool(loaded.Object->Object()->Owner().get(), /*count=*/1, PrePoolMode::EnsureCapacity);
  };
  return drovikAssetLoader->LoadObjectAsyncCoroutine<BaseLiveopsNewsFeedElement>(asset, {this, keep});
}

LiveopsNewsFeedFlowListFiller::Rows LiveopsNewsFeedFlowListFiller::GenerateNewsFeedConfig() {
  Rows rows;
  for (const Ref<LiveopsNewsFeedStoryInfo>& story : newsController->ActiveNewsFeedStories()) {
    auto row = New<LiveopsNewsFeedElementConfig>();
    row->NewsFeedStoryInfo = story;
    row->ClickCallback = {this, &Self::NewsItemClicked};
    rows.push_back(row);
  }
  return rows;
}

void LiveopsNewsFeedFlowListFiller::SetupList(Rows rows) {
  SetAllActive(state != State::Refreshed, loadingDisplay);
  SetAllActive(state == State::Refreshed && rows.empty(), noNewsDisplay);
  Setup(std::move(rows));
}

Ref<BaseLiveopsNewsFeedElement> LiveopsNewsFeedFlowListFiller::RowTemplateOf(
    const LiveopsNewsFeedElementConfig& row) const {
  const EngineAsset* asset = row.NewsFeedStoryInfo->FeedPrefab();
  const auto* loaded = asset ? elementPrefabs.Find(asset->id) : nullptr;
  return loaded ? (*loaded)->Object() : nullptr;
}

Ref<BaseLiveopsNewsFeedElement> LiveopsNewsFeedFlowListFiller::GetItemPrefab(int index) {
  const Ref<LiveopsNewsFeedElementConfig>* row = GetConfig(index);
  return row ? RowTemplateOf(**row) : nullptr;
}

void LiveopsNewsFeedFlowListFiller::NewsItemClicked(BaseLiveopsNewsFeedElement* newsFeedElement) {
  const Ref<LiveopsNewsFeedStoryInfo> story = newsFeedElement->Config()->NewsFeedStoryInfo;
  if (story->IsNew) newsController->SetNewsFeedStorySeen(*story);
  coroutineRunner->StartCoroutine(OpenNewsFeedDialog(story));
}

Task<> LiveopsNewsFeedFlowListFiller::OpenNewsFeedDialog(Ref<LiveopsNewsFeedStoryInfo> newsFeedStoryInfo) {
  if (!newsFeedStoryInfo->HasPopupPrefab()) co_return;
  const std::string assetId = newsFeedStoryInfo->PopupPrefab()->id;
  const Ref<LiveopsNewsFeedDialog>* kept = elementDialogs.Find(assetId);
  const NewsStoryOpener::Options options{
      .lockId = "OpenLiveopsNewsFeedDialog", .destroyOnClose = false, .dialogToReuse = kept ? *kept : nullptr};
  const Ref<LiveopsNewsFeedDialog> dialog = co_await storyOpener->Open(newsFeedStoryInfo, options);
  if (dialog) elementDialogs[assetId] = dialog;
}

void LiveopsNewsFeedFlowListFiller::OnDestroyed() {
  for (auto& [id, loaded] : std::exchange(elementPrefabs, {})) loaded->Dispose();
  for (auto& [id, dialog] : std::exchange(elementDialogs, {}))
    if (dialog) Destroy(dialog->Owner());
  Base::OnDestroyed();
}

}  // namespace lumaro
