#pragma once
#include "game/app/lifecycle/AppState.h"
#include "game/assets/templates/VantorPooling.h"
#include "game/ui/lists/BaseListFiller.h"
#include "game/ui/lists/FlowListScroll.h"

namespace lumaro {

// Fills a list with one row for each record. The rows come from the session's pool and can use the game's services.
//   class SongsFiller final : public SwayListFiller<SongRow, Ptr<BeatmapTemplate>> {};      filler->Setup(songs);
template <class TElement, class TConfig>
class SwayListFiller : public BaseListFiller<TElement> {
 public:
  Signal<TElement*> SigItemFilled;

  const std::vector<TConfig>& Configs() const { return configs; }
  void Setup(std::vector<TConfig> records) {
    configs = std::move(records);
    this->SetDirty();
  }
  void Clear() { Setup({}); }
  void ClearAndForceRefresh() {
    Clear();
    GetFlowList()->RefreshContent();
  }
  int GetConfigIndex(const TConfig& config) const {  // -1: not in the list
    auto found = std::ranges::find(configs, config);
    return found == configs.end() ? -1 : static_cast<int>(found - configs.begin());
  }
  const TConfig* GetConfig(int index) const {
    return index >= 0 && index < GetItemCountOf() ? &configs[index] : nullptr;
  }
  const std::vector<Ref<TElement>>& ActiveElements() const { return activeElements; }  // in the order of creation
  void RefreshActiveElements() {
    for (const Ref<TElement>& element : std::vector(activeElements))
      if (element) element->Refresh();
  }
  FlowListScroll* GetFlowList() const { return this->template GetComponent<FlowListScroll>(); }
  bool Scrolling() const { return GetFlowList()->IsAutoScrolling(); }
  virtual float ContentHeight() const { return GetFlowList()->content->Rect().height; }
  float ViewportHeight() const {
    const FlowListScroll& list = *GetFlowList();
    return (list.viewport ? list.viewport.get() : As<RectTransform>(list.Placement()))->Rect().height;
  }
  float ScrollableHeight() const { return ContentHeight() - ViewportHeight(); }
  float VerticalNormalizedPosition() const { return GetFlowList()->NormalizedPosition().y; }  // 1 at the top

  void OnInjected() override {
    if (this->pool) this->pool->Dispose();
    this->pool = vantorPool.get();
    this->SigItemSpawned.Add({this, [this](TElement* element) { activeElements.push_back(element); }});
    this->SigItemDespawned.Add(
        {this, [this](TElement* element) { std::erase(activeElements, Ref<TElement>(element)); }});
  }
  void DespawnBaseItem(IListItem* item) override {
    if (ApplicationRunningState::ApplicationIsRunning()) BaseListFiller<TElement>::DespawnBaseItem(item);
  }
  void OnDestroyed() override {}  // the pool outlives the list

 protected:
  void InitialisePool() override {}  // the pool is injected
  int GetItemCount() override { return GetItemCountOf(); }
  void FillItem(int index, TElement* element) override {
    const TConfig* config = GetConfig(index);
    if (!config)
      return Logger::WarnCh("UI", "Trying to access a config in SwayListFiller that is out of range. index =", index,
                            ", configs count:", configs.size());
    element->SetConfig(*config);
    SigItemFilled.Dispatch(element);
  }

 private:
  int GetItemCountOf() const { return static_cast<int>(configs.size()); }
  Inject<VantorPooling> vantorPool;
  std::vector<TConfig> configs;
  std::vector<Ref<TElement>> activeElements;

 public:
  using Authored = Fields<BaseListFiller<TElement>>;
};

}  // namespace lumaro
