#include "game/services/payments/Products.h"

namespace lumaro::payments {

GameProductsConfig::GameProductsConfig(std::vector<Ref<IGameProduct>> products) : GameProducts(std::move(products)) {
  for (const Ref<IGameProduct>& product : GameProducts)
    if (!gameIdsToProductIdentities.emplace(product->GameProductId(), product).second)
      throw Error(Concat("Two products have the id '", product->GameProductId(), "'"));
}

IGameProduct* GameProductsConfig::Get(const std::string& id) const {
  auto found = gameIdsToProductIdentities.find(id);
  return found == gameIdsToProductIdentities.end() ? nullptr : found->second.get();
}

}  // namespace lumaro::payments
