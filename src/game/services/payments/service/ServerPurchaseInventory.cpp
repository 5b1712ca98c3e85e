#include "game/services/payments/service/ServerPurchaseInventory.h"

#include "game/services/payments/IAPLog.h"
#include "game/services/payments/service/PaymentService.h"
#include "model/attribution.model.h"
#include "model/payment.model.h"
#include "model/vantor.commands/session.h"
#include "net/batching/RpcCommand.h"

namespace lumaro::payments {

using enum PaymentResponseCode;
using calls::RpcType;
using payment::model::PurchasedProductTO;

namespace {

// A request that stores its error for the caller, instead of ending the connection.
template <class Request, class Answer>
class PaymentRpcCommand final : public net::AbstractRpcCommand<Request, Answer> {
 public:
  PaymentRpcCommand(RpcType rpcType, Ptr<Request> request) : rpcType(rpcType), request(std::move(request)) {}
  int RpcTypeCode() const override { return int(rpcType); }
  Ptr<ProtoItem> GetRequestBody() override { return request; }

  Ptr<Answer> answer = New<Answer>();

 private:
  void PopulateRequest(Request&) override {}
  void HandleResponse(Ptr<Answer> response) override {
    if (response) answer = response;
  }
  void HandleMocked() override {}  // without a server, LocalPurchaseInventory is used
  void HandleError(const net::RpcError& error) override {
    IAPLog::Debug(error.code, net::NameOf(rpcType), "failed", error.message);
  }

  RpcType rpcType;
  Ptr<Request> request;
};

}  // namespace

Ptr<PurchasedProductTO> ToRecord(const PurchasedProduct& product) {
  auto record = New<PurchasedProductTO>();
  record->purchaseId = product.UniquePurchaseId;
  record->productId = product.Product->GameProductId();
  // The server expects cents here, and dollars in StartPurchase.
  record->usdTierPrice = product.Product->USDReportingCents();
  return record;
}

template <class Answer, class Request>
Task<Ptr<Answer>> ServerPurchaseInventory::RunCommand(RpcType rpcType, Ptr<Request> request) {
  auto offline = [] { return PaymentFailure(PaymentsOffline, "PaymentsOffline", "Payments Offline"); };
  if (!parts.Service->IsOnline()) throw offline();
  auto command = New<PaymentRpcCommand<Request, Answer>>(rpcType, request);
  // A request that arrives later does no harm, because the next query finds what has come of it.
  if (!co_await parts.Service->Parent().AnsweredInTime(parts.Service->ExecuteCoroutine(command))) throw offline();
  if (command->Error)
    throw PaymentFailure(PaymentResponseCode(command->Error->code), "RPC Failed", command->Error->message);
  if (command->WasCancelled()) throw offline();

  co_return command->answer;
}

Ptr<payment::model::Sku> ServerPurchaseInventory::SkuOf(const std::string& storeSkuId) const {
  auto sku = New<payment::model::Sku>();
  sku->skuId = storeSkuId;
  sku->storeType = parts.StoreType;
  return sku;
}

// ---- Before the payment in the store

Task<std::optional<PurchasedProduct>> ServerPurchaseInventory::StartPurchase(
    Ref<IGameProduct> product, std::string trafficSource) {
  const SkuDetails& sku = product->SkuDetails.value();
  auto request = New<calls::StartPurchaseReq>();
  request->set_timestamp(parts.Clock->Now());
  request->purchase = New<payment::model::PurchaseTO>();
  request->purchase->sku = SkuOf(sku.StoreSkuId);
  request->purchase->localPrice = sku.PriceAmount.ToString();
  request->purchase->currencyCode = sku.PriceCurrencyCode;
  request->purchase->productId = product->GameProductId();
  request->purchase->trafficSource = trafficSource;
  request->purchase->usdTierPrice = product->USDReportingCents() / 100.0;

  const auto answer = co_await RunCommand<calls::StartPurchaseResp>(RpcType::StartPurchase, request);
  switch (answer->result) {
    using Result = calls::StartPurchaseResultType;
    case Result::Ok: break;
    case Result::SkuNotAvailable:
      throw PaymentFailure(CommsSkuNotAvailable, "CommsSkuNotAvailable", "Sku not available on server.");
    case Result::Blocked:
      throw PaymentFailure(CommsPaymentBlocked, "CommsPaymentBlocked", "Player blocked from making payments.");
    case Result::RequirementsNotSatisfied:
      throw PaymentFailure(CommsPaymentRequirementsNotMet, "CommsPaymentRequirementsNotMet",
                           "Requirements Not Met On Server For Purchase");
    default:
      throw PaymentFailure(Unknown, "Unknown", Concat("Unknown start purchase response code ", int(answer->result)));
  }
  if (!answer->purchaseProduct) co_return std::nullopt;
  co_return PurchasedProduct{product, answer->purchaseProduct->purchaseId};
}

Task<> ServerPurchaseInventory::UpdatePurchase(PurchasedProduct product, payment::platform::PurchaseState state) {
  auto request = New<calls::UpdatePurchaseReq>();
  request->purchaseProduct = ToRecord(product);
  request->state = state;
  co_await RunCommand<calls::UpdatePurchaseResp>(RpcType::UpdatePurchase, request);
}

// ---- With the store's receipt

// If the attribution is missing, the purchase continues without it.
Task<Ptr<attribution::model::AttributionTO>> ServerPurchaseInventory::GetAttribution() {
  try {
    if (parts.Attribution) co_return co_await parts.Attribution->GetAttributionAsync();
  } catch (const Error& error) {
    IAPLog::Warn(AttributionFailure, "Failed to get attribution ", error.what());
  }
  co_return nullptr;
}

Task<std::optional<PurchasedProduct>> ServerPurchaseInventory::ConsumePurchase(
    Ref<StorePurchase> purchase, std::string validationReceipt) {
  IAPLog::Debug("Consuming", purchase->UniquePurchaseId);
  auto request = New<calls::ConsumePurchaseReq>();
  request->receipt = New<payment::model::ReceiptTO>();
  request->receipt->jsonPayload = validationReceipt;
  request->receipt->transactionId = purchase->UniquePurchaseId;
  request->receipt->sku = SkuOf(purchase->StoreSkuId);
  request->receipt->set_purchaseDate(purchase->PurchaseDateTime);
  request->attribution = co_await GetAttribution();

  const auto verdict =
      (co_await RunCommand<calls::ConsumePurchaseResp>(RpcType::ConsumePurchase, request))->consumedPurchaseResult;
  IAPLog::Debug("consumed");
  if (!verdict) throw PaymentFailure(PurchaseNotMapped(*purchase));
  if (verdict->result == calls::ConsumePurchaseResultType::Dropped) co_return std::nullopt;
  if (verdict->result != calls::ConsumePurchaseResultType::Accepted)
    throw PaymentFailure(
        PurchaseRejected,
        Concat("The Purchase was not accepted at this time. purchaseId: ", purchase->UniquePurchaseId, ", ",
               net::NameOf(verdict->result)),
        "The purchase could not be applied. The purchase will be recovered on restart");
  if (!verdict->product || verdict->product->productId.empty())
    throw PaymentFailure(
        ProductMissing, "Game Product missing", "The server accepted the consume without specifying a product");
  IGameProduct* product = parts.GamePayments->GetGameProducts()->Get(verdict->product->productId);
  if (!product) throw PaymentFailure(ProductNotFound(verdict->product->productId, "consume"));
  co_return PurchasedProduct{product, verdict->product->purchaseId};
}

// Whatever the server answers, the purchase in the store is complete.
Task<> ServerPurchaseInventory::RefundPurchase(std::string transactionId, std::string validationReceipt) {
  IAPLog::Info("Refunding invalid purchase", transactionId);
  auto request = New<calls::RefundPurchaseReq>();
  request->transactionId = transactionId;
  request->storeType = parts.StoreType;
  request->receiptJsonPayload = validationReceipt;
  co_await RunCommand<calls::RefundPurchaseResp>(RpcType::RefundPurchase, request);
}

// ---- Accepted purchases

Task<RecoveredPurchases> ServerPurchaseInventory::GetUnclaimed() {
  const auto answer = co_await RunCommand<calls::GetUnclaimedPurchasesResp>(
      RpcType::GetUnclaimedPurchases, New<calls::GetUnclaimedPurchasesReq>());
  RecoveredPurchases unclaimed;
  for (const PurchasedProductTO& record : answer->Unclaimed)
    unclaimed.Add(*parts.GamePayments->GetGameProducts(), record.productId, record.purchaseId);
  co_return unclaimed;
}

Task<> ServerPurchaseInventory::Claim(PurchasedProduct purchasedProduct) {
  IAPLog::Debug("Claiming", purchasedProduct.UniquePurchaseId);
  auto request = New<calls::ClaimPurchaseReq>();
  request->purchaseProduct = ToRecord(purchasedProduct);
  request->purchaseProduct->usdTierPrice = 0;
  co_await RunCommand<calls::ClaimPurchaseResp>(RpcType::ClaimPurchase, request);
}

}  // namespace lumaro::payments
