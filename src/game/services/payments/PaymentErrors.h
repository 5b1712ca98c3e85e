#pragma once
#include "core/objects/ErrorIncident.h"

namespace lumaro::payments {

// One numbering for all that can go wrong with a payment. The stores' own codes are added to an offset each.
// Players read these numbers out to the support, and texts are chosen by them: never change one.
enum class PaymentResponseCode {
  Unknown = 0,
  PaymentsSetupFailure = 1,
  PaymentsNotConfiguredCorrectly = 2,
  ProductNotFoundInInventory = 3,
  PurchaseAlreadyInProgress = 4,
  TransactionNotFound = 5,
  TransactionHasWrongProductId = 6,
  ResultJsonError = 7,
  PaymentDeferred = 8,
  TransactionFailed = 9,
  InvalidTransactionState = 10,
  NoDataInResponse = 11,
  UnknownException = 12,
  NoStoreSkus = 13,
  StoreSkuNotFound = 14,
  SkuTypeNotSupported = 15,
  ConsumedWrongPurchase = 16,
  ReceiptNotFound = 17,
  ReceiptInvalid = 18,
  ProductMissing = 19,
  PurchaseRejected = 20,
  MultipleErrors = 21,
  UncaughtException = 22,
  PaymentsNotReady = 23,
  PaymentsHardResetPurchase = 24,
  NoPurchaseResult = 25,
  PurchaseDropped = 26,
  PlatformDoesNotExist = 27,
  PurchaseRefunded = 28,
  CacheSkuFailed = 29,

  // Of the fake store, and what testers make fail.
  MockConnectionFailure = 1000,
  MockQueryAvailableSkusFailure = 1001,
  MockConsumePurchaseFailure = 1002,
  MockStartRestorePurchasesFailure = 1003,
  MockPurchaseFailure = 1004,
  MockQueryExistingPurchasesFailure = 1005,
  EnginePurchaseNotFound = 1006,

  PaymentsOffline = 2000,
  iOS_StartUp_Failed = 2001,

  iOS_SKErrorCodeOffset = 12000,
  iOS_SKErrorPaymentCancelled = 12002,
  NSURLErrorOffset = 19000,  // those codes are negative
  AndroidErrorCodeOffset = 20000,
  Android_ServiceDisconnected = 19999,
  Android_Ok = 20000,
  Android_UserCanceled = 20001,

  // These came later, and some share their number with a result of Google Play.
  CommsSkuNotAvailable = 20006,
  CommsPaymentBlocked = 20007,
  CommsPaymentRequirementsNotMet = 20008,
  CommsPaymentFailed = 20009,
  PurchasePending = 20010,
  PurchaseStateUnexpected = 20011,
  AsyncPurchaseUpdateFailure = 20012,
  AttributionFailure = 20013,
  StateUpdateFailure = 20014,
  IntialisationAlreadyInProgress = 20015,
  PaymentsBusy = 20016,
  SkuDetailsNotFound = 20017,
};

// What went wrong, whether in the engine, a store or the payment service.
class PaymentSystemError : public ErrorIncident {
 public:
  PaymentSystemError(PaymentResponseCode code, std::string friendlyMessage, std::string debugMessage)
      : ErrorIncident(int(code), std::move(friendlyMessage), std::move(debugMessage)) {}
};

class AggregatedPaymentErrors final : public PaymentSystemError {
 public:
  explicit AggregatedPaymentErrors(std::vector<Ref<IErrorIncident>> errors);
  bool AreAllErrorsTheSame(PaymentResponseCode responseCode) const;
  const std::vector<Ref<IErrorIncident>> Errors;
};

// Carries an incident up through the steps of a payment, to the operation that tells its caller.
class PaymentFailure final : public Error {
 public:
  explicit PaymentFailure(Ref<IErrorIncident> incident)
      : Error(incident->FriendlyMessage()), Incident(std::move(incident)) {}
  PaymentFailure(PaymentResponseCode code, std::string friendlyMessage, std::string debugMessage = {})
      : PaymentFailure(New<PaymentSystemError>(code, std::move(friendlyMessage), std::move(debugMessage))) {}
  PaymentResponseCode Code() const { return PaymentResponseCode(Incident->ErrorCode()); }
  Ref<IErrorIncident> Incident;
};

}  // namespace lumaro::payments
