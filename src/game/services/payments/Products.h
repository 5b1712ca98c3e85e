#pragma once
#include "game/services/payments/Money.h"
#include "model/payment.platform.h"

namespace lumaro::payments {

using payment::platform::SkuType;
using payment::platform::StoreType;

// A product in the store, with the store's texts in the player's language.
struct SkuDetails {
  SkuType Type = SkuType::InAppPurchase;
  std::string StoreSkuId{};
  std::string LocalisedTitle{}, LocalisedDescription{}, LocalisedPrice{};
  Money PriceAmount{};
  std::string PriceCurrencyCode{};  // "EUR"
  bool IsValid = true;
  bool operator==(const SkuDetails&) const = default;
};

// A product of the game. Several products may use the same SKU.
class IGameProduct : public Object {
 public:
  virtual std::string GameProductId() const = 0;
  virtual SkuType Type() const = 0;
  virtual std::string PlayStoreSkuId() const = 0;
  virtual std::string AppStoreSkuId() const = 0;
  virtual int USDReportingCents() const = 0;  // the price for the accounts, in whatever currency the player has paid

  std::optional<payments::SkuDetails> SkuDetails;  // set when the store has answered
};

// All products for sale. Throws if two products have the same id.
class GameProductsConfig final : public Object {
 public:
  explicit GameProductsConfig(std::vector<Ref<IGameProduct>> products);
  IGameProduct* Get(const std::string& id) const;
  const std::vector<Ref<IGameProduct>> GameProducts;

 private:
  std::unordered_map<std::string, Ref<IGameProduct>> gameIdsToProductIdentities;
};

// The facts about the game that payments need.
class IGamePayments {
 public:
  virtual ~IGamePayments() = default;
  virtual Ref<GameProductsConfig> GetGameProducts() = 0;
  virtual std::string GetClide() const = 0;  // the player's id
};

}  // namespace lumaro::payments
