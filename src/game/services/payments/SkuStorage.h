#pragma once
#include "core/storage/PrefsStorage.h"
#include "game/services/payments/Products.h"

namespace lumaro::payments {

// The store's last answer about its products.
class ISkuStorage : public Object {
 public:
  bool IsInitialised() const { return isInitialised; }
  const std::vector<SkuDetails>& Skus() const { return skus; }
  virtual void Init() { isInitialised = true; }
  virtual void Set(std::vector<SkuDetails> skuDetails) { skus = std::move(skuDetails); }
  virtual void Clear() = 0;

 protected:
  std::vector<SkuDetails> skus;

 private:
  bool isInitialised = false;
};

class InMemorySkuStorage final : public ISkuStorage {
 public:
  void Clear() override { skus.clear(); }
};

// Stores the products on the device, so that prices are known before the store has answered.
class CachingSkuStorage final : public ISkuStorage {
 public:
  static constexpr const char* CACHE_KEY = "sku.cache";

  explicit CachingSkuStorage(Ref<IPrefsStorage> storage) : storage(std::move(storage)) {}
  void Init() override;
  void Set(std::vector<SkuDetails> skuDetails) override;  // stores only the valid ones
  void Clear() override;                                  // also for the next start

 private:
  Ref<IPrefsStorage> storage;
};

}  // namespace lumaro::payments
