#pragma once

#include "core/time/Clock.h"
#include "game/services/payments/IPurchaseInventory.h"
#include "model/attribution.model.fwd.h"
#include "model/payment.commands.fwd.h"
#include "model/payment.model.fwd.h"
#include "model/vantor.commands/session.fwd.h"

namespace lumaro::payments {

class PaymentService;

// Provides the advertisement that brought the player to the game, for the server's reports about a purchase.
class IAttributionProvider {
 public:
  virtual ~IAttributionProvider() = default;
  virtual Task<Ptr<attribution::model::AttributionTO>> GetAttributionAsync() = 0;  // may be null
};

// Uses the server's list of purchases. Each operation is one call to the payment service.
class ServerPurchaseInventory final : public IPurchaseInventory {
 public:
  struct Parts {
    Ref<PaymentService> Service;
    payments::StoreType StoreType = StoreType::Unknown;
    Ref<IGamePayments> GamePayments;
    Ref<IAttributionProvider> Attribution;  // may be null
    Ref<IClock> Clock;
  };
  explicit ServerPurchaseInventory(Parts parts) : parts(std::move(parts)) {}

  Task<std::optional<PurchasedProduct>> StartPurchase(Ref<IGameProduct> product, std::string trafficSource) override;
  Task<> UpdatePurchase(PurchasedProduct product, payment::platform::PurchaseState state) override;
  Task<std::optional<PurchasedProduct>> ConsumePurchase(
      Ref<StorePurchase> purchase, std::string validationReceipt) override;
  Task<> RefundPurchase(std::string transactionId, std::string validationReceipt) override;
  Task<RecoveredPurchases> GetUnclaimed() override;
  Task<> Claim(PurchasedProduct purchasedProduct) override;

 private:
  template <class Answer, class Request> Task<Ptr<Answer>> RunCommand(
      payment::commands::RpcType rpcType, Ptr<Request> request);

  Task<Ptr<attribution::model::AttributionTO>> GetAttribution();
  Ptr<payment::model::Sku> SkuOf(const std::string& storeSkuId) const;

  Parts parts;
};

// Converts a purchase to the record for the server and the rules.
Ptr<payment::model::PurchasedProductTO> ToRecord(const PurchasedProduct& product);

}  // namespace lumaro::payments
