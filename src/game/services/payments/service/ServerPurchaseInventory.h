#pragma once
#include "core/prefs/PrefsStorage.h"
#include "core/time/Clock.h"
#include "game/services/payments/IPurchaseInventory.h"
#include "model/attribution.model.fwd.h"
#include "model/payment.commands.fwd.h"
#include "model/payment.model.fwd.h"

namespace lumaro::payments {

class PaymentService;

// Which advertisement brought the player, for the server's reports of a purchase.
class IAttributionProvider {
 public:
  virtual ~IAttributionProvider() = default;
  virtual Task<Ptr<attribution::model::AttributionTO>> GetAttributionAsync() = 0;  // may be none
};

// The server's book of purchases: each operation is one call to the payment service.
// Without a server every receipt is accepted, for the product that was last begun with under its SKU.
class ServerPurchaseInventory final : public IPurchaseInventory {
 public:
  struct Parts {
    Ref<PaymentService> Service;
    payments::StoreType StoreType = StoreType::Unknown;
    Ref<IGamePayments> GamePayments;
    Ref<IAttributionProvider> Attribution;  // may be missing
    Ref<IClock> Clock;
    Ref<IPrefsStorage> Prefs;  // stands in for the server's memory where there is none
  };
  explicit ServerPurchaseInventory(Parts parts) : parts(std::move(parts)) {}

  Task<std::optional<PurchasedProduct>> StartPurchase(Ref<IGameProduct> product, std::string trafficSource) override;
  Task<> UpdatePurchase(PurchasedProduct product, payment::platform::PurchaseState state) override;
  Task<std::optional<PurchasedProduct>> ConsumePurchase(
      Ref<StorePurchase> purchase, SkuDetails skuDetails, std::string validationReceipt) override;
  Task<> RefundPurchase(std::string transactionId, std::string validationReceipt) override;
  Task<PurchasedProducts> GetUnclaimed() override;
  Task<> Claim(PurchasedProduct purchasedProduct) override;

 private:
  template <class Answer, class Request> Task<Ptr<Answer>> RunCommand(
      payment::commands::RpcType rpcType, Ptr<Request> request);
  template <class Answer, class Request> void AnswerMocked(const Request& request, Answer& answer) {}
  void AnswerMocked(const payment::commands::StartPurchaseReq& request, payment::commands::StartPurchaseResp& answer);
  void AnswerMocked(const payment::commands::ConsumePurchaseReq& request,
                    payment::commands::ConsumePurchaseResp& answer);
  Task<Ptr<attribution::model::AttributionTO>> GetAttribution();
  Ptr<payment::model::Sku> SkuOf(const SkuDetails& skuDetails) const;
  PurchasedProduct ToProduct(const payment::model::PurchasedProductTO& record, const char* toDoWhat) const;

  Parts parts;
};

// A purchase as the server and the rules write it.
Ptr<payment::model::PurchasedProductTO> ToRecord(const PurchasedProduct& product);

}  // namespace lumaro::payments
