#pragma once
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "game/ui/popups/ToasterManager.h"
#include "model/assets.fwd.h"

namespace lumaro {

namespace logic {
class UserLiveOpsEvents;
}
class EventHeaderElement;
class SwayText;

class FlyingCurrencies;
class LiveOpsTotaliserEventsFrontEnd;
class MainMenuModel;

// Sells boosts for a totaliser event, in the shop and in the event's own dialog.
class ShopItemElement_TotaliserEventBooster final : public BaseShopItemElement {
 public:
  // Called when the purchase has been presented. Used by the event's own dialog.
  Callback<> onPurchased;

 protected:
  void Refresh() override;
  void StartBuying() override;
  void ShowResult(const PurchaseResultV2& result) override;
  bool HasInformation() const override { return true; }
  void OnInformationButtonClicked() override;

 private:
  Task<> ShowToast();
  Task<> ReportWhenPresented(Ref<logic::Transaction> transaction);

  Inject<assets::AssetsConfig> assetsConfig;
  Inject<FlyingCurrencies> flyingCurrencies;
  Inject<LiveOpsTotaliserEventsFrontEnd> totaliserEventsFrontEnd;
  Inject<MainMenuModel> mainMenuModel;
  Inject<ToasterManager> toasterManager;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Ref<EventHeaderElement> header;  // can be null
  Ref<SwayText> pointMultiplierText;
  std::string toasterTitleLoc = "totaliser-boosts-bought", toasterMessageLoc = "totaliser-boosts-bought-about";
  std::string toasterImage = "boosts";  // the id of a picture
  int boostRewardAmount = 0;

 public:
  using Self = ShopItemElement_TotaliserEventBooster;
  using Authored = Fields<BaseShopItemElement, &Self::header, &Self::pointMultiplierText, &Self::toasterTitleLoc,
                          &Self::toasterMessageLoc, &Self::toasterImage>;
};

}  // namespace lumaro
