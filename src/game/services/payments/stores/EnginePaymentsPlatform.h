#pragma once
#include "core/storage/PrefsStorage.h"
#include "core/time/Clock.h"
#include "game/services/payments/IPaymentsPlatform.h"
#include "game/services/payments/stores/OnlyInstance.h"

namespace lumaro::payments {

// The simulated store of a desktop. It sells every product for its price in dollars, and takes no money. Like a real
// store, it stores purchases until they are consumed, in the device's preferences.
class EnginePaymentsPlatform final : public IPaymentsPlatform {
 public:
  // Shows the product and its price to the player, and returns whether they buy. If this is not set, the store sells at
  // once.
  static inline Static<Func<Task<bool>, SkuDetails>> AskPlayer;
  static constexpr const char* PREF_KEY = "UnconsumedPurchases";
  bool Debug_RemoveAllSkus = false, Debug_BlockConnect = false;

  EnginePaymentsPlatform(Ref<IPrefsStorage> prefs, Ref<IClock> clock)
      : prefs(std::move(prefs)), clock(std::move(clock)) {}
  static void HardReset(IPrefsStorage& prefs);
  // Adds a paid purchase, as if the player's parents had allowed it only now. The store does not report it by itself.
  static Ref<StorePurchase> AddPurchase(
      IPrefsStorage& prefs, const std::string& storeSkuId, DateTime moment, std::string obscuredUserId = {});
  static std::string Receipt(const std::string& transactionId, const std::string& productId);

  payments::StoreType StoreType() const override { return StoreType::FakeStore; }
  std::string GetStoreSkuId(const IGameProduct& gameProduct) const override { return gameProduct.AppStoreSkuId(); }
  Task<> Connect() override;
  Task<std::vector<SkuDetails>> QueryAvailableSkus(Ref<GameProductsConfig> productConfig) override;
  Task<StorePurchases> QueryExistingPurchases() override;
  Task<> StartRestorePurchases() override;
  Task<Ref<StorePurchase>> Purchase(SkuDetails skuDetail, std::string obscuredUserId, bool simulateAskToBuy) override;
  Task<std::string> GetValidationReceipt(Ref<StorePurchase> purchase) override;
  Task<> ConsumePurchase(Ref<StorePurchase> purchase) override;

  void Dispose() override { onlyInstance.Release(); }

 private:
  OnlyInstance<EnginePaymentsPlatform> onlyInstance{this, "Cannot create two EnginePaymentsPlatforms at once"};
  Ref<IPrefsStorage> prefs;
  Ref<IClock> clock;
};

}  // namespace lumaro::payments
