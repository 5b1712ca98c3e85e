#pragma once
#include "engine/EngineClasses.h"
#include "engine/scene/Component.h"
#include "engine/ui/ScrollView.h"
#include "game/frontend/shop/ShopScreenDynamicSectionElement.h"
#include "game/ui/UIElement.h"
#include "logic/RuleRecords.h"
#include "model/assets.fwd.h"
#include "model/config.fwd.h"
#include "model/config/shop.h"

namespace lumaro::logic {
class IShopItem;
class Requirements;
class ShopSubSystems;
class ShopSystem;
class VantorTime;
class VexorLegacyClient;
struct ShopSystemItemsUpdatedEvent;
}  // namespace lumaro::logic

namespace lumaro {

class BaseShopItemElement;
class BuyingStatusChecker;
class EngineFactory;
class IAudioFocusableElement;
class ShopSystemUpdater;
struct ShopContentsRequiresRefreshEvent;

// Fills the shop's shelves from the rules: one section for each collection of the configuration, with the table's items
// and the offers of its categories. It does so again whenever they change, and goes back to the top.
class ShopScreenDynamicContentElement final : public UIElement {
 public:
  Task<> UpdateItems();  // until they stand
  void ClearImmediate();
  void UpdateItemStatesIfNecessary();
  bool IsFinishedInitialising() const { return !isRefreshing; }
  Signal<> OnShelvesChanged;

  // of its middle, from the top; 0 when it is not there
  float GetItemScrollPosition(const logic::IShopItem& item) const;
  std::vector<Ref<IAudioFocusableElement>> GetAudioFocusElements() const;

  void OnInjected() override;
  void OnUpdate() override;

 private:
  struct Shelf {
    Ptr<config::ShopItemCollectionInfo> info;
    std::vector<Ref<logic::IShopItem>> items;
  };
  void OnShopSystemUpdated(const logic::ShopSystemItemsUpdatedEvent& event);
  std::vector<Shelf> CollectShelves();
  assets::EngineAsset* ExtraItem() const;
  Task<> LoadTemplates(std::vector<Shelf> shelves);
  void Build(const std::vector<Shelf>& shelves);

  Inject<config::GameConfig> gameConfig;
  Inject<BuyingStatusChecker> buyingStatusChecker;
  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> runner;
  Inject<ShopSystemUpdater> shopUpdater;
  Inject<Signal<ShopContentsRequiresRefreshEvent>> contentsRequiresRefresh;
  Inject<Signal<logic::ShopSystemItemsUpdatedEvent>> shopSystemUpdated;
  Inject<logic::Requirements> requirements;
  Inject<logic::ShopSubSystems> shopSubSystems;
  Inject<logic::ShopSystem> shopSystem;
  Inject<logic::VantorTime> vantorTime;
  Inject<logic::VexorLegacyClient> vexorClient;

  Ref<RectTransform> sectionContainer;
  Ref<ScrollView> scrollRect;
  Ref<SceneObject> closedNotice;  // when there is nothing for sale

  ShopTemplates templates;
  std::vector<Ref<SceneObject>> built;
  std::vector<Ref<BaseShopItemElement>> items;
  std::optional<DateTime> timeToRefreshFromShopSystem;
  float untilTimeCheck = 0;  // seconds
  bool isOpen = false, isRefreshing = false, needsRefreshing = false;

 public:
  using Self = ShopScreenDynamicContentElement;
  using Authored = Fields<Component, &Self::sectionContainer, &Self::scrollRect, &Self::closedNotice>;
};

}  // namespace lumaro
