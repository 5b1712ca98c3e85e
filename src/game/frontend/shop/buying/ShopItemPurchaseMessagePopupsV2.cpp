#include "game/frontend/shop/buying/ShopItemPurchaseMessagePopupsV2.h"

#include "engine/app/PlatformServices.h"
#include "game/app/logging/GameLogging.h"
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "game/services/payments/PaymentErrors.h"
#include "game/services/payments/PaymentResponseCode.h"
#include "game/services/payments/session/RestoredIAPQueue.h"
#include "game/services/payments/session/VantorPaymentsLifecycle.h"
#include "game/services/support/URLUtils.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/loading/LoadingScreenProvider.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "model/assets.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

using Popups = ShopItemPurchaseMessagePopupsV2;

static const char* GetPlatformKey() {
  return PlatformServices::Current().device == DeviceKind::iOS ? "ios" : "android";
}
static std::string GetGenericErrorBodyKey() { return Concat("buyshopitem-error-body-", GetPlatformKey()); }

const config::UIConfigScreens& Popups::Screens() const { return *gameConfig->UIConfig->Screens; }

void Popups::Show(assets::EngineAsset* look, const std::string& titleId, std::string body, const std::string& buttonId,
                  Callback<> onComplete, bool disableBlur) {
  ShowPopupWithButtonsEvent popup;
  popup.PrefabAsset = look;
  popup.Title = Lang::Tran(titleId);
  popup.Description = std::move(body);
  popup.DisableBlurBackground = disableBlur;
  popup.DisableBackButton = bool(onComplete);  // the callback is called only by the button
  popup.ButtonA = {.Text = Lang::Tran(buttonId), .Action = std::move(onComplete), .ActionAfterClose = true};
  popupSignal->Dispatch(popup);
}

void Popups::ShowMessagePopupFor(const PurchaseResultV2& result, bool isFromShopTable) {
  switch (result.State) {
    using enum PurchaseResultState;
    case Complete:
    case Fail_Interrupted:
    case Fail_NoLongerForSale:
    case Fail_AdNotWatched:
    case Fail_ExplainedBefore:
    case Fail_CompletedElsewhere: return;
    case Fail_Cancelled:
      ShowPurchaseDropped();  // to the shop, a purchase that the server has refused looks like a cancelled one
      return;
    case Pending:
    case Fail_DeferredPaymentBlockingAllPurchases:
    case Fail_AlreadyPurchasingThisItem:
      return Show(isFromShopTable ? Screens().PopupBoxScreen() : Screens().PopupScreen(),
                  "buyshopitem-iap-pending-title", Lang::Tran("buyshopitem-iap-pending"), "button-ok");
    case Fail_ShopSystemsDisabled:
    case Fail_IAPSystemsNotReady:
    case Fail_IAPDataNotReadyYet:
      return Show(Screens().PopupScreen(), "buyshopitem-iaps-not-available-title",
                  Lang::Tran("buyshopitem-iaps-not-available-body"), "button-ok");
    case Fail_PurchaseError:
    case Fail_PurchaseDataNotSetup:
    case Fail_CompleteAuditError:
    case Fail_CompleteAuditReturnedFailStatus:
    case Fail_MakeGameCurrencyAuditFailed:
    case Fail_MakeGameCurrencyAuditError: return ShowPopupForErrorState(result.Error.get());
  }
}

// Each error code can have its own text.
static std::string BodyIdFor(int errorCode) {
  for (std::string id :
       {Concat("buyshopitem-error-body-errorcode-", errorCode),
        Concat(GetGenericErrorBodyKey(), "-errorcode-", errorCode),
        Concat("buyshopitem-error-body-descriptive-", GetPlatformKey())})
    if (Lang::HasTran(id)) return id;
  return GetGenericErrorBodyKey();
}

void Popups::ShowPopupForErrorState(const IErrorIncident* error) {
  if (!error)
    return Show(Screens().PopupScreen(), "buyshopitem-error-title", Lang::Tran(GetGenericErrorBodyKey()), "button-ok");
  const std::string body =
      SwayLang::GetTranslator(BodyIdFor(error->ErrorCode())).Bind("errorMessage", error->FriendlyMessage()).ToString();
  Show(Screens().PopupBoxScreen(), "buyshopitem-error-title", body, "buyshopitem-error-button");
}

void Popups::ShowIAPRestoredPopup(const std::string& itemsList, Callback<> onComplete) {
  const std::string body = SwayLang::GetTranslator("iaps-claimpopup-body").Bind("itemsList", itemsList).ToString();
  Show(Screens().PopupIAPRestoreScreen(), "iaps-claimpopup-title", body, "button-claimnow", std::move(onComplete));
}

void Popups::ShowCouldNotComplete(Callback<> onComplete) {
  Show(Screens().PopupScreen(), "buyshopitem-error-in-complete-title", Lang::Tran("buyshopitem-error-in-complete-body"),
       "button-ok", std::move(onComplete));
}

bool Popups::ShowPurchaseDropped(Callback<> onComplete) {
  if (!std::exchange(restored->PurchaseDropped, false)) return false;
  Logger::LogCh("UI", "PlaySongScreen - WasPurchaseDropped is true");
  const std::string bodyId = Concat("iap-dropped-message-", GetPlatformKey()), body = Lang::Tran(bodyId, "");
  if (body.empty() || body == bodyId) return false;
  Show(Screens().PopupScreen(), "buyshopitem-error-title", body, "button-ok", std::move(onComplete));
  if (const auto collector = gameLogging->GetLogstashLogger())
    collector->SendWithStandardFields("IAP purchase dropped", {}, int(payments::PaymentResponseCode::PurchaseDropped));
  return true;
}

// ---- Restoring

void Popups::StartRestorePurchasesManually() { coroutineRunner->StartCoroutine(RestorePurchases()); }

Task<> Popups::RestorePurchases() {
  co_await loadingScreenController->ShowCoroutine(LoadingScreenType::Default);
  std::optional<bool> foundAny;
  restored->IsAwaited = true;
  try {
    foundAny = co_await paymentsLifecycle->RestorePurchases();
  } catch (const payments::PaymentFailure& failure) {
    Logger::WarnCh("Game", "PaymentSystem Failed RestorePurchasesManually.", failure.Incident->ErrorCode(),
                   failure.what(), failure.Incident->DebugMessage());
  }
  co_await loadingScreenController->HideCoroutine();
  restored->IsAwaited = false;
  if (foundAny.value_or(false)) co_return;
  const char* outcome = foundAny ? "iap-recover-empty" : "iap-recover-error";
  Show(Screens().PopupBoxScreen(), Concat(outcome, "-title"), Lang::Tran(Concat(outcome, "-body")), "button-ok",
       /*onComplete=*/{}, /*disableBlur=*/true);
}

// ---- Drop rates

std::string Popups::DropRateURL() const { return URLUtils::GetDropRatesInfoURL(*gameConfig); }

void Popups::ShowDropRateDialog(const char* titleStringId, const char* descriptionStringId,
                                const char* buttonStringId) {
  ShowPopupWithButtonsEvent popup;
  popup.PrefabAsset = Screens().DropRateInfoDialog();
  popup.DisableBlurBackground = true;
  popup.Title = Lang::Tran(titleStringId);
  popup.Description = Lang::Tran(descriptionStringId);
  popup.ButtonA = {.Text = Lang::Tran(buttonStringId), .Action = {this, [this] { URLUtils::Open(DropRateURL()); }}};
  popup.ButtonB = {.Text = Lang::Tran("shop-close")};
  popupSignal->Dispatch(popup);
}

}  // namespace lumaro
