#pragma once
#include "core/objects/ErrorIncident.h"
#include "logic/RuleRecords.h"
#include "model/assets.fwd.h"
#include "model/config/game.fwd.h"
#include "model/config/interface.fwd.h"

namespace lumaro {

class GameLogging;
class LoadingScreenController;
class VantorPaymentsLifecycle;
struct PurchaseResultV2;
struct RestoredIAPQueue;
struct ShowPopupWithButtonsEvent;

// All messages about purchases.
class ShopItemPurchaseMessagePopupsV2 final : public Object {
 public:
  // Shows nothing for completed purchases and for those that the player has cancelled. For items of the shop's table,
  // the content can give the message about an unfinished purchase another look.
  void ShowMessagePopupFor(const PurchaseResultV2& result, bool isFromShopTable = false);

  // For purchases that were completed in the background. Each of these calls back when the player has closed the
  // message.
  void ShowIAPRestoredPopup(const std::string& itemsList, Callback<> onComplete);
  void ShowCouldNotComplete(Callback<> onComplete);
  // Once after the server has refused a purchase. Returns false if there is nothing to say.
  bool ShowPurchaseDropped(Callback<> onComplete = {});

  // Shows the loading screen, and then a message if there was nothing to restore or if it failed.
  void StartRestorePurchasesManually();

  // The drop rates of boxes are on a web page, if the content names one.
  bool CanShowDropRateInfoDialog() const { return !DropRateURL().empty(); }
  void ShowDropRateDialog(const char* titleStringId, const char* descriptionStringId, const char* buttonStringId);
  void ShowGachaBoxDropRateInfoDialog() {
    ShowDropRateDialog("GachaBox-DropRatesInfoTitle", "GachaBox-DropRatesInfo", "GachaBox-DropRatesInfoBtn");
  }
  void ShowTotaliserDropRateInfoDialog() {
    ShowDropRateDialog(
        "TotaliserEvent-DropRatesInfoTitle", "TotaliserEvent-DropRatesInfo", "TotaliserEvent-DropRatesInfoBtn");
  }

 private:
  void Show(assets::EngineAsset* look, const std::string& titleId, std::string body, const std::string& buttonId,
            Callback<> onComplete = {}, bool disableBlur = false);
  void ShowPopupForErrorState(const IErrorIncident* error);
  Task<> RestorePurchases();
  std::string DropRateURL() const;
  const config::UIConfigScreens& Screens() const;

  Inject<config::GameConfig> gameConfig;
  Inject<GameLogging> gameLogging;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<LoadingScreenController> loadingScreenController;
  Inject<RestoredIAPQueue> restored;
  Inject<VantorPaymentsLifecycle> paymentsLifecycle;
  Inject<Signal<ShowPopupWithButtonsEvent>> popupSignal;
};

}  // namespace lumaro
