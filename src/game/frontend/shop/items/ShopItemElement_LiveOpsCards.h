#pragma once
#include "game/ui/UIElement.h"
#include "game/ui/lists/LocalPrefabPool.h"
#include "model/config/rewards.fwd.h"

namespace lumaro::logic {
class LiveOpsBundleShopItem;
}

namespace lumaro {

class CardElement;
class SwayText;

// One kind of card, and how many the player gets.
class ShopItemElement_LiveOpsCardsRewardElement final : public UIElement {
 public:
  void Populate(const config::CardRewardTemplate& reward);

 private:
  Ref<CardElement> cardElement;  // can be null, and so can the text
  Ref<SwayText> amountText;

 public:
  using Self = ShopItemElement_LiveOpsCardsRewardElement;
  using Authored = Fields<UIElement, &Self::cardElement, &Self::amountText>;
};

// Lists the cards of a bundle. It is hidden for other bundles.
class ShopItemElement_LiveOpsCards final : public UIElement {
 public:
  void Populate(const logic::LiveOpsBundleShopItem& liveOpsBundle);

 private:
  Inject<EngineFactory> engineFactory;
  Ref<ShopItemElement_LiveOpsCardsRewardElement> prefabElement;
  std::optional<LocalPrefabPool<ShopItemElement_LiveOpsCardsRewardElement>> cards;

 public:
  using Authored = Fields<UIElement, &ShopItemElement_LiveOpsCards::prefabElement>;
};

}  // namespace lumaro
