#pragma once
#include "game/services/payments/Money.h"
#include "model/payment.platform.h"

namespace lumaro::payments {

using payment::platform::SkuType;
using payment::platform::StoreType;

// A product as the store sells it, with the texts that the store wrote for this player.
struct SkuDetails {
  SkuType Type = SkuType::InAppPurchase;
  std::string StoreSkuId{};
  std::string LocalisedTitle{}, LocalisedDescription{}, LocalisedPrice{};
  Money PriceAmount{};
  std::string PriceCurrencyCode{};  // "EUR"
  bool IsValid = true;
  bool operator==(const SkuDetails&) const = default;
};

// A product as the game sells it. Several may go by the same SKU.
class IGameProduct : public Object {
 public:
  virtual std::string GameProductId() const = 0;
  virtual SkuType Type() const = 0;
  virtual std::string PlayStoreSkuId() const = 0;
  virtual std::string AppStoreSkuId() const = 0;
  virtual int USDReportingCents() const = 0;  // for the books, whatever the player paid with

  std::optional<payments::SkuDetails> SkuDetails;  // once the store has told
};

// All products on sale. Throws when two have the same id.
class GameProductsConfig final : public Object {
 public:
  explicit GameProductsConfig(std::vector<Ref<IGameProduct>> products);
  IGameProduct* Get(const std::string& id) const;
  const std::vector<Ref<IGameProduct>> GameProducts;

 private:
  std::unordered_map<std::string, Ref<IGameProduct>> gameIdsToProductIdentities;
};

// What payments need to know of the game.
class IGamePayments {
 public:
  virtual ~IGamePayments() = default;
  virtual Ref<GameProductsConfig> GetGameProducts() = 0;
  virtual std::string GetClide() const = 0;  // the player's id
};

}  // namespace lumaro::payments
