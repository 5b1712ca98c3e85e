#pragma once
#include "engine/scene/Component.h"
#include "game/ui/UIElement.h"
#include "logic/RuleRecords.h"
#include "logic/Systems.h"
#include "model/vantor.model.h"

namespace lumaro {

// The buy button of a shop item. It shows the store's price text, a price in game currency, or "Free".
class ShopItemBuyButton final : public UIElement {
 public:
  void SetStorePrice(const std::string& localisedPrice);  // empty: shows a spinner and disables the button
  // If `cost` is null or 0, the item is free. If `usualAmount` is another amount, the button names both.
  void SetCost(const Ptr<vantor::model::CurrencyAmountTO>& cost, int usualAmount = 0);
  void SetInteractable(bool interactable);
  void AddListener(const Callback<>& action);

  void OnInjected() override;
  void OnEnabled() override;

 private:
  void SetLoadingSpinner(bool shown);
  Task<> Spin();

  Inject<logic::FeatureFlags> featureFlags;
  Ref<RectTransform> spinner;
  std::string offerTextId;  // a text with [price], for buttons that also say what is bought

 public:
  using Authored = Fields<Component, &ShopItemBuyButton::spinner, &ShopItemBuyButton::offerTextId>;
};

}  // namespace lumaro
