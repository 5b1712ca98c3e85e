#pragma once
#include "core/objects/ErrorIncident.h"

namespace lumaro::logic {
class Transaction;
}

namespace lumaro {

// Where a purchase was started. The names are sent to the server.
enum class IAPTrafficSource {
  Unknown,
  Shop,
  SkipBoxUnlock,
  ForceBoxUnlock,
  UnlimitedPlayPopup,
  RhythmGameContinue,
  RhythmGameContinueMoreBundles,
  SeasonBuyLevelWithGems,
  Season,
  SongLeaderboardEvent_BuySong,
  Season_Upsell,
  TotaliserEvent_RefreshSongs,
  TotaliserEvent_SwapSong,
  TotaliserEvent_BuyBonusPoints,
  DisableInterstitialAdsDialog
};

// The values that the server accepts for purchases of offers.
enum class IAPPurchaseTrafficSource { Unknown, Shop, DisableInterstitialAdsDialog };

inline IAPPurchaseTrafficSource GetIapTrafficSource(IAPTrafficSource source) {
  const bool isAdsDialog = source == IAPTrafficSource::DisableInterstitialAdsDialog;
  return isAdsDialog ? IAPPurchaseTrafficSource::DisableInterstitialAdsDialog : IAPPurchaseTrafficSource::Shop;
}

enum class PurchaseResultState {
  Complete,
  Pending,  // waiting for a payment or an approval
  Fail_ShopSystemsDisabled,
  Fail_PurchaseDataNotSetup,
  Fail_IAPSystemsNotReady,
  Fail_IAPDataNotReadyYet,
  Fail_DeferredPaymentBlockingAllPurchases,
  Fail_AlreadyPurchasingThisItem,
  Fail_Cancelled,
  Fail_PurchaseError,
  Fail_CompleteAuditError,
  Fail_CompleteAuditReturnedFailStatus,
  Fail_MakeGameCurrencyAuditError,
  Fail_MakeGameCurrencyAuditFailed,

  // There is nothing to tell.
  Fail_Interrupted,         // the session has ended before the purchase
  Fail_NoLongerForSale,     // the offer has ended, or is sold out, while the player looked at it
  Fail_AdNotWatched,        // an ad was the price
  Fail_ExplainedBefore,     // a popup has told the player why the item cannot be bought now
  Fail_CompletedElsewhere,  // another request has received the same purchase, and the home screen presents it
};

// The result of a purchase, for all ways of paying.
struct PurchaseResultV2 {
  PurchaseResultState State = PurchaseResultState::Fail_Interrupted;
  Ref<logic::Transaction> Transaction{};  // for a completed purchase: the payment and the rewards, not seen yet
  Ref<IErrorIncident> Error{};            // set for Fail_PurchaseError
  bool PurchaseComplete() const { return State == PurchaseResultState::Complete; }
};

}  // namespace lumaro
