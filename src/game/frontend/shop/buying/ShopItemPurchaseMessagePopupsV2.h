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

// All that the player is told about purchases in words.
class ShopItemPurchaseMessagePopupsV2 final : public Object {
 public:
  void ShowMessagePopupFor(const PurchaseResultV2& result);  // none for what went well or what the player cancelled

  // Of purchases that the player was not watching. Each calls back when it has been read.
  void ShowIAPRestoredPopup(const std::string& itemsList, Callback<> onComplete);
  void ShowCouldNotComplete(Callback<> onComplete);
  void ShowPurchaseDropped(Callback<> onComplete);

  void StartRestorePurchasesManually();  // behind the loading screen; tells when there is nothing, or when it fails

  // How likely each thing in a box is stands on a page of the web, where the configuration names one.
  bool CanShowDropRateInfoDialog() const { return !DropRateURL().empty(); }
  void ShowGachaBoxDropRateInfoDialog() { ShowDropRateDialog("GachaBox"); }
  void ShowTotaliserDropRateInfoDialog() { ShowDropRateDialog("TotaliserEvent"); }

 private:
  void Show(assets::EngineAsset* look, const std::string& titleId, std::string body, const std::string& buttonId,
            Callback<> onComplete = {});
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
