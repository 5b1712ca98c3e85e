#pragma once
#include "core/objects/ErrorIncident.h"

namespace lumaro::logic {
class Transaction;
}

namespace lumaro {

// Where the player was when a purchase began. The name goes to the server.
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

// The sources that the server knows for the purchase of an offer.
enum class IAPPurchaseTrafficSource { Unknown, Shop, DisableInterstitialAdsDialog };

inline IAPPurchaseTrafficSource GetIapTrafficSource(IAPTrafficSource source) {
  const bool isAdsDialog = source == IAPTrafficSource::DisableInterstitialAdsDialog;
  return isAdsDialog ? IAPPurchaseTrafficSource::DisableInterstitialAdsDialog : IAPPurchaseTrafficSource::Shop;
}

enum class PurchaseResultState {
  Complete,
  Pending,  // somebody has yet to approve or to pay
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
  Fail_NullResult  // there is nothing to tell
};

// How a purchase has ended, whatever it was paid with.
struct PurchaseResultV2 {
  PurchaseResultState State = PurchaseResultState::Fail_NullResult;
  Ref<logic::Transaction> Transaction{};  // of a complete one: what was paid and given, still unseen
  Ref<IErrorIncident> Error{};            // of Fail_PurchaseError
  bool PurchaseComplete() const { return State == PurchaseResultState::Complete; }
};

}  // namespace lumaro
