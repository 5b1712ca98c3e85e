#include "game/frontend/shop/ShopScreenDynamicSectionElement.h"

#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "game/text/SwayText.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/TimeElement.h"
#include "logic/shop/ShopItem.h"
#include "logic/utilities/VantorTime.h"
#include "model/assets.h"
#include "model/config/shop.h"

namespace lumaro {

using Section = ShopScreenDynamicSectionElement;

std::vector<Ref<BaseShopItemElement>> Section::Populate(
    const config::ShopItemCollectionInfo& info, const Items& shopItems, const ShopTemplates& templates,
    ParallelChainStep* initialiseChain) {
  if (!itemContainer) {
    Logger::WarnCh("Shop", "No item container for dynamic section element.");
    return {};
  }
  if (sectionTitle) sectionTitle->SetLoc(info.DisplayTitleLoc());
  if (sectionSubTitle) {
    sectionSubTitle->SetLoc(info.DisplaySubTitleLoc());
    sectionSubTitle->Owner()->SetActive(info.DisplaySubTitleLoc() != nullptr);
  }
  if (sectionSubTitleContainer) sectionSubTitleContainer->SetActive(sectionSubTitle && info.DisplaySubTitleLoc());
  ShowTimer(info, shopItems, templates);

  std::vector<Ref<BaseShopItemElement>> elements;
  for (const Ref<logic::IShopItem>& item : shopItems) {
    const Ref<SceneObject>& prefab = *templates.Find(item->ShopItemPrefab()->id);
    if (!prefab || !prefab->GetComponent<BaseShopItemElement>()) {
      Logger::WarnCh("Shop", "No ShopItemElement in prefab:", item->ShopItemPrefab()->id);
      continue;
    }
    elements.push_back(
        engineFactory->InstantiateFromPrefab(prefab, itemContainer)->GetComponent<BaseShopItemElement>());
    elements.back()->Populate(item, initialiseChain);
  }
  return elements;
}

void Section::ShowTimer(const config::ShopItemCollectionInfo& info, const Items& shopItems,
                        const ShopTemplates& templates) {
  if (!info.ShowRefreshDuration || !info.RefreshDurationAsset()) return;
  const Ref<SceneObject>& prefab = *templates.Find(info.RefreshDurationAsset()->id);
  if (!prefab) return;
  auto* timer = engineFactory->InstantiateFromPrefab(prefab, timerDisplayContainer)->GetComponent<TimeElement>();
  if (timer) timer->InitialiseWithDebugOffset(NextRefresh(info, shopItems));
}

DateTime Section::NextRefresh(const config::ShopItemCollectionInfo& info, const Items& shopItems) const {
  std::optional<DateTime> soonest;
  for (const Ref<logic::IShopItem>& item : shopItems)
    if (const std::optional<DateTime> end = item->ExpiryTime(); end && (!soonest || *end < *soonest)) soonest = end;
  return info.RefreshDurationBasedOnSoonestItem && soonest
             ? *soonest
             : CalculateNextCycleTime(time->Timestamp(), info.RefreshDuration());
}

DateTime Section::CalculateNextCycleTime(DateTime now, TimeSpan refreshDuration) {
  if (refreshDuration <= TimeSpan()) return now;
  return now + refreshDuration - TimeSpan::FromTicks(now.Ticks() % refreshDuration.Ticks());
}

}  // namespace lumaro
