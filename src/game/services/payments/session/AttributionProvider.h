#pragma once
#include "game/services/payments/service/ServerPurchaseInventory.h"

namespace lumaro {

// Provides the record with which the server assigns a purchase to this installation.
class AttributionProvider final : public Object, public payments::IAttributionProvider {
 public:
  explicit AttributionProvider(std::string appsFlyerId);
  Task<Ptr<attribution::model::AttributionTO>> GetAttributionAsync() override;

 private:
  const Ptr<attribution::model::AttributionTO> attribution;
};

}  // namespace lumaro
