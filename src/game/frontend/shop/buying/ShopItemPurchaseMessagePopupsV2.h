#pragma once
#include "core/objects/ErrorIncident.h"
#include "logic/RuleRecords.h"
#include "model/assets.fwd.h"
#include "model/config.fwd.h"

namespace lumaro {

class LoadingScreenController;
class VantorPaymentsLifecycle;
struct PurchaseResultV2;
struct ShowPopupWithButtonsEvent;

// All messages about purchases.
class ShopItemPurchaseMessagePopupsV2 final : public Object {
 public:
  void ShowMessagePopupFor(const PurchaseResultV2& result);  // shows nothing for completed and cancelled purchases

  // For purchases that were completed in the background. Each of these calls back when the player has closed the
  // message.
  void ShowIAPRestoredPopup(const std::string& itemsList, Callback<> onComplete);
  void ShowCouldNotComplete(Callback<> onComplete);
  bool ShowPurchaseDropped(Callback<> onComplete);  // false: the content has no text for it

  // Shows the loading screen, and then a message if there was nothing to restore or if it failed.
  void StartRestorePurchasesManually();

  // The drop rates of boxes are on a web page, if the content names one.
  bool CanShowDropRateInfoDialog() const { return !DropRateURL().empty(); }
  void ShowGachaBoxDropRateInfoDialog() { ShowDropRateDialog("GachaBox"); }
  void ShowTotaliserDropRateInfoDialog() { ShowDropRateDialog("TotaliserEvent"); }

 private:
  void Show(assets::EngineAsset* look, const std::string& titleId, std::string body, const std::string& buttonId,
            Callback<> onComplete = {}, bool disableBlur = false);
  void ShowPopupForErrorState(const IErrorIncident* error);
  Task<> RestorePurchases();
  std::string DropRateURL() const;
  void ShowDropRateDialog(const char* whose);
  const config::UIConfigScreens& Screens() const;

  Inject<config::GameConfig> gameConfig;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<LoadingScreenController> loadingScreenController;
  Inject<VantorPaymentsLifecycle> paymentsLifecycle;
  Inject<Signal<ShowPopupWithButtonsEvent>> popupSignal;
};

}  // namespace lumaro
