#include "game/frontend/shop/ShopScreenDynamicContentElement.h"

#include "core/collections/ListQueries.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "game/app/events/AutoDetach.h"
#include "game/frontend/shop/AudioFocusAreaController.h"
#include "game/frontend/shop/buying/BuyingStatusChecker.h"
#include "game/frontend/shop/buying/ShopItemPurchaseHandlerV2.h"
#include "game/frontend/shop/buying/ShopSystemUpdater.h"
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/chain/GroupSteps.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/requirements/Requirements.h"
#include "logic/shop/ShopItem.h"
#include "logic/shop/ShopSubSystems.h"
#include "logic/shop/ShopSystem.h"
#include "logic/shop/offers/FeaturedSongSystem.h"
#include "logic/shop/offers/ThemedBoxesShopSystem.h"
#include "logic/utilities/VantorTime.h"
#include "model/assets.h"
#include "model/config/ads.h"
#include "model/config/game.h"
#include "model/config/requirements.h"

namespace lumaro {

using Content = ShopScreenDynamicContentElement;

static constexpr const char* kShopRefreshLock = "Shop Element Refresh";

// src/logic fires these events while a command is being executed, and other commands are not allowed then. So the
// refresh waits for the next frame.
void Content::OnInjected() {
  auto queueRefresh = [this](const auto&) { needsRefreshing = true; };
  AutoSignalDetach::Add(*shopSystemUpdated, {this, &Content::OnShopSystemUpdated}, *this);
  AutoSignalDetach::Add(*contentsRequiresRefresh, {this, queueRefresh}, *this);
}

void Content::OnShopSystemUpdated(const logic::ShopSystemItemsUpdatedEvent& event) {
  Logger::InfoCh("Shop", "ShopSystem updated.");
  Logger::InfoCh("Shop", "Items Added:");
  for (const Ref<logic::LegacyShopItem>& item : event.ItemsAdded)
    if (item->GetTemplate()) Logger::InfoCh("Shop", " +", item->GetTemplate()->idLabel);
  Logger::InfoCh("Shop", "Items Removed:");
  for (const Ref<logic::LegacyShopItem>& item : event.ItemsRemoved)
    if (item->GetTemplate()) Logger::InfoCh("Shop", " -", item->GetTemplate()->idLabel);
  needsRefreshing = true;
}

void Content::OnUpdate() {
  if (!isOpen || isRefreshing) return;
  untilTimeCheck -= FrameClock::Current().DeltaTime();
  if (untilTimeCheck <= 0) {
    untilTimeCheck = 1;
    if (timeToRefreshFromShopSystem && vantorTime->Timestamp() > *timeToRefreshFromShopSystem) needsRefreshing = true;
  }
  if (needsRefreshing) runner->StartCoroutine(UpdateItems());
}

void Content::UpdateItemStatesIfNecessary() {
  for (const Ref<BaseShopItemElement>& element : items) element->UpdateItemStateIfNecessary();
}

Task<> Content::UpdateItems() {
  isOpen = true;
  if (std::exchange(isRefreshing, true)) co_return;
  InteractionLock lock(*eventBus, kShopRefreshLock);
  co_await vexorClient->Answered();
  const std::vector<Shelf> shelves = CollectShelves();
  needsRefreshing = false;
  co_await LoadTemplates(shelves);
  if (!built.empty() && animateElementsOut) co_await animateElementsOut->PlayCoroutine();
  if (visuals) visuals->SetAlpha(0);
  if (isOpen) Build(shelves);
  co_await EndOfFrame();  // the layout is complete in the next frame
  if (scrollRect) scrollRect->SetNormalizedPosition({0, 1});
  if (visuals) visuals->SetAlpha(1);
  if (initialiseElementsFlowChain) initialiseElementsFlowChain->Play();
  if (animateElementsIn) co_await animateElementsIn->PlayCoroutine();
  lock.End();
  isRefreshing = false;
}

std::vector<Content::Shelf> Content::CollectShelves() {
  if (!buyingStatusChecker->IsShopEnabled()) return {};
  shopUpdater->UpdateSubSystemsIfRequired();
  std::vector<Ref<logic::IShopItem>> offers = CollectOffers();
  timeToRefreshFromShopSystem =
      shopSubSystems->GetTimeToRefreshShopItemList();  // the offers may just have been renewed
  std::vector<Shelf> shelves;
  for (const logic::ShopItemList& list : shopSystem->GetCurrentShopItemAsCollection()) {
    Shelf shelf{list.Collection->CollectionInfo, {list.LegacyItems.begin(), list.LegacyItems.end()}};
    auto belongsHere = [&](const Ref<logic::IShopItem>& offer) {
      return offer->Category() && Exists(list.Collection->ShopCategories_id, offer->Category()->id);
    };
    std::ranges::copy_if(offers, std::back_inserter(shelf.items), belongsHere);
    std::erase_if(offers, belongsHere);
    std::erase_if(shelf.items, [](const Ref<logic::IShopItem>& item) { return !item->ShopItemPrefab(); });
    SortStable(
        shelf.items, [](const auto& a, const auto& b) { return a->CategoryOrdering() <=> b->CategoryOrdering(); });
    if (shelf.info && shelf.info->ContainerAsset() && (!shelf.items.empty() || shelf.info->ShowEvenIfNoItems))
      shelves.push_back(shelf);
  }
  return shelves;
}

// A box is left out if it can only give the song that is for sale beside it.
std::vector<Ref<logic::IShopItem>> Content::CollectOffers() {
  std::vector<Ref<logic::IShopItem>> offers = shopSubSystems->GetShopItems();
  const Ref<logic::FeaturedSongShopItem> featured = featuredSongSystem->GetActiveShopItem();
  if (!featured) return offers;
  const logic::ThemedBoxesShopSystem::Beatmaps onlyFeatured{featured->Beatmap.get()};
  std::erase_if(offers, [&](const Ref<logic::IShopItem>& offer) {
    const auto* box = As<logic::ThemedBoxShopItem>(offer.get());
    return box && themedBoxesSystem->GetEligibleBeatmapsInBundle(*box->Template) == onlyFeatured;
  });
  return offers;
}

// An additional item above all shelves. It says that any purchase removes the ads.
assets::EngineAsset* Content::ExtraItem() const {
  const config::VideoAdsConfigTemplate* ads = gameConfig->VideoAdsSettings.get();
  config::RequirementTemplate* isDue = ads ? ads->ShowIAPRemovesNonSpenderAdsRequirement.get() : nullptr;
  return isDue && requirements->IsRequirementsMet(isDue) ? ads->purchaseRemovesAdsShopItemAsset() : nullptr;
}

Task<> Content::LoadTemplates(std::vector<Shelf> shelves) {
  std::vector<Ptr<assets::EngineAsset>> needed{ExtraItem()};
  for (const Shelf& shelf : shelves) {
    needed.push_back(shelf.info->ContainerAsset());
    needed.push_back(shelf.info->RefreshDurationAsset());
    for (const Ref<logic::IShopItem>& item : shelf.items) needed.push_back(item->ShopItemPrefab());
  }
  OrderedMap<std::string, Completion<Ref<SceneObject>>> coming;  // all templates load at the same time
  for (const Ptr<assets::EngineAsset>& asset : needed) {
    if (!asset || templates.contains(asset->id) || coming.contains(asset->id)) continue;
    engineFactory->LoadAsync<SceneObject>(
        asset, {this, [loaded = coming[asset->id]](SceneObject* made) mutable { loaded.Set(made); }});
  }
  for (auto& [id, loaded] : coming) {
    const Ref<SceneObject> made = co_await loaded;
    templates[id] = made;
  }
}

void Content::Build(const std::vector<Shelf>& shelves) {
  ClearImmediate();
  isOpen = true;
  auto add = [this](const assets::EngineAsset* asset) -> SceneObject* {
    if (!asset || !templates[asset->id]) return nullptr;
    return built.emplace_back(engineFactory->InstantiateFromPrefab(templates[asset->id], sectionContainer)).get();
  };
  if (initialiseElementsFlowChain) initialiseElementsFlowChain->Stop();
  if (initialiseElementsChainStep) initialiseElementsChainStep->steps.clear();
  ParallelChainStep* initialiseChain = initialiseElementsFlowChain ? initialiseElementsChainStep.get() : nullptr;
  if (!shelves.empty()) add(ExtraItem());
  for (const Shelf& shelf : shelves) {
    SceneObject* made = add(shelf.info->ContainerAsset());
    auto* section = made ? made->GetComponent<ShopScreenDynamicSectionElement>() : nullptr;
    if (!section) {
      Logger::WarnCh("Shop", "No ShopScreenDynamicSectionElement in prefab:", shelf.info->ContainerAsset()->id);
      continue;
    }
    for (const Ref<BaseShopItemElement>& element :
         section->Populate(*shelf.info, shelf.items, templates, initialiseChain))
      items.push_back(element);
  }
  if (closedNotice) closedNotice->SetActive(shelves.empty());
  OnShelvesChanged.Dispatch();
}

void Content::ClearImmediate() {
  isOpen = false;
  items.clear();
  OnShelvesChanged.Dispatch();
  for (const Ref<SceneObject>& object : std::exchange(built, {})) Destroy(object);
}

float Content::GetItemScrollPosition(const logic::IShopItem& item) const {
  for (const Ref<BaseShopItemElement>& element : items) {
    if (element->BaseShopItem()->UniqueShopId() != item.UniqueShopId()) continue;
    const auto corners = As<RectTransform>(element->Placement())->WorldCorners();
    return -sectionContainer->InverseTransformPoint((corners[0] + corners[2]) * 0.5f).y;
  }
  return 0;
}

std::vector<Ref<IAudioFocusableElement>> Content::GetAudioFocusElements() const {
  std::vector<Ref<IAudioFocusableElement>> heard;
  for (const Ref<BaseShopItemElement>& element : items)
    if (element->TestRequiresAudioFocus()) heard.push_back(element);
  return heard;
}

}  // namespace lumaro
