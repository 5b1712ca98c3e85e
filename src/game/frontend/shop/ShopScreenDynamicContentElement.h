#pragma once
#include "engine/EngineClasses.h"
#include "engine/scene/Component.h"
#include "engine/ui/ScrollView.h"
#include "game/frontend/shop/ShopScreenDynamicSectionElement.h"
#include "game/ui/UIElement.h"
#include "logic/RuleRecords.h"
#include "model/assets.fwd.h"
#include "model/config/game.fwd.h"
#include "model/config/shop.h"

namespace lumaro::logic {
class FeaturedSongSystem;
class IShopItem;
class Requirements;
class ShopSubSystems;
class ShopSystem;
class ThemedBoxesShopSystem;
class VantorTime;
class VexorLegacyClient;
struct ShopSystemItemsUpdatedEvent;
}  // namespace lumaro::logic

namespace lumaro {

class BaseShopItemElement;
class BuyingStatusChecker;
class EngineFactory;
class FlowChain;
class FlowMotion;
class IAudioFocusableElement;
class ParallelChainStep;
class ShopSystemUpdater;
struct ShopContentsRequiresRefreshEvent;

// Fills the shop with one shelf for each item collection in the content. A shelf contains shop items, and the offers of
// its categories. When the items change, the old shelves leave, the shop is rebuilt and scrolls to the top.
class ShopScreenDynamicContentElement final : public UIElement {
 public:
  Task<> UpdateItems();  // ends when the shop is complete
  void ClearImmediate();
  void UpdateItemStatesIfNecessary();
  bool IsFinishedInitialising() const { return !isRefreshing; }
  Signal<> OnShelvesChanged;

  // Returns the distance between the top and the middle of the item. Returns 0 if the item is not in the shop.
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
  std::vector<Ref<logic::IShopItem>> CollectOffers();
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
  Inject<logic::FeaturedSongSystem> featuredSongSystem;
  Inject<logic::Requirements> requirements;
  Inject<logic::ShopSubSystems> shopSubSystems;
  Inject<logic::ShopSystem> shopSystem;
  Inject<logic::ThemedBoxesShopSystem> themedBoxesSystem;
  Inject<logic::VantorTime> vantorTime;
  Inject<logic::VexorLegacyClient> vexorClient;

  Ref<RectTransform> sectionContainer;
  Ref<ScrollView> scrollRect;
  // Optional
  Ref<SceneObject> closedNotice;  // shown when nothing is for sale
  Ref<CanvasGroup> visuals;       // hides the shelves while they are built
  Ref<FlowMotion> animateElementsIn, animateElementsOut;
  // With these two, the items appear one after another. Each item adds its own step to the parallel step.
  Ref<FlowChain> initialiseElementsFlowChain;
  Ref<ParallelChainStep> initialiseElementsChainStep;

  ShopTemplates templates;
  std::vector<Ref<SceneObject>> built;
  std::vector<Ref<BaseShopItemElement>> items;
  std::optional<DateTime> timeToRefreshFromShopSystem;
  float untilTimeCheck = 0;  // seconds
  bool isOpen = false, isRefreshing = false, needsRefreshing = false;

 public:
  using Self = ShopScreenDynamicContentElement;
  using Authored =
      Fields<Component, &Self::sectionContainer, &Self::scrollRect, &Self::closedNotice, &Self::visuals,
             &Self::animateElementsIn, &Self::animateElementsOut, &Self::initialiseElementsFlowChain,
             &Self::initialiseElementsChainStep>;
};

}  // namespace lumaro
