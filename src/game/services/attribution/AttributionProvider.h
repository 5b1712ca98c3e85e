#pragma once
#include "game/services/payments/service/ServerPurchaseInventory.h"

namespace lumaro {

// Gives the payment system the record by which the server attributes a purchase to this install.
class AttributionProvider final : public Object, public payments::IAttributionProvider {
 public:
  explicit AttributionProvider(std::string appsFlyerId);
  Task<Ptr<attribution::model::AttributionTO>> GetAttributionAsync() override;

 private:
  const Ptr<attribution::model::AttributionTO> attribution;
};

}  // namespace lumaro
