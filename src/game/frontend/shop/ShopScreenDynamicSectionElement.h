#pragma once
#include "engine/EngineClasses.h"
#include "engine/scene/Component.h"
#include "game/ui/UIElement.h"
#include "logic/RuleRecords.h"
#include "model/config/shop.fwd.h"

namespace lumaro::logic {
class IShopItem;
class VantorTime;
}  // namespace lumaro::logic

namespace lumaro {

class BaseShopItemElement;
class EngineFactory;
class ParallelChainStep;
class SwayText;

using ShopTemplates = OrderedMap<std::string, Ref<SceneObject>>;  // loaded templates, keyed by asset id

// One shelf of the shop: its title, the time until its items change, and the items. The content names the template of
// the time.
class ShopScreenDynamicSectionElement final : public UIElement {
 public:
  using Items = std::vector<Ref<logic::IShopItem>>;
  std::vector<Ref<BaseShopItemElement>> Populate(const config::ShopItemCollectionInfo& info, const Items& shopItems,
                                                 const ShopTemplates& templates, ParallelChainStep* initialiseChain);

  // Returns the next time that is a multiple of `refreshDuration`. For one day, that is the next midnight.
  static DateTime CalculateNextCycleTime(DateTime now, TimeSpan refreshDuration);

 private:
  void ShowTimer(const config::ShopItemCollectionInfo& info, const Items& shopItems, const ShopTemplates& templates);
  DateTime NextRefresh(const config::ShopItemCollectionInfo& info, const Items& shopItems) const;

  Inject<EngineFactory> engineFactory;
  Inject<logic::VantorTime> time;

  Ref<RectTransform> itemContainer, timerDisplayContainer;
  // Optional
  Ref<SwayText> sectionTitle, sectionSubTitle;
  Ref<SceneObject> sectionSubTitleContainer;  // shown only with a subtitle

 public:
  using Self = ShopScreenDynamicSectionElement;
  using Authored = Fields<Component, &Self::itemContainer, &Self::sectionTitle, &Self::sectionSubTitle,
                          &Self::sectionSubTitleContainer, &Self::timerDisplayContainer>;
};

}  // namespace lumaro
