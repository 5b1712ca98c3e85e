#pragma once
#include "game/services/payments/Products.h"

namespace lumaro::payments {

// A small shop for tests. It sells a "handful" for 0.99 and a "chest" for 20.50, under these names in every store. The
// chest is also sold as "chest again".
class SmallShop final : public Object, public IGamePayments {
 public:
  Ref<GameProductsConfig> GetGameProducts() override { return products; }
  std::string GetClide() const override { return player; }
  void ChangeSku(const char* product, std::string sku) {
    static_cast<Product*>(products->Get(product))->sku = std::move(sku);
  }

  std::string player = "mia";

 private:
  class Product final : public IGameProduct {
   public:
    Product(std::string id, std::string sku, int cents) : id(std::move(id)), sku(std::move(sku)), cents(cents) {}
    std::string GameProductId() const override { return id; }
    SkuType Type() const override { return SkuType::InAppPurchase; }
    std::string PlayStoreSkuId() const override { return sku; }
    std::string AppStoreSkuId() const override { return sku; }
    int USDReportingCents() const override { return cents; }

    std::string id, sku;
    int cents;
  };
  Ref<GameProductsConfig> products = New<GameProductsConfig>(std::vector<Ref<IGameProduct>>{
      New<Product>("handful", "handful", 99), New<Product>("chest", "chest", 2050),
      New<Product>("chest again", "chest", 2050)});
};

}  // namespace lumaro::payments
