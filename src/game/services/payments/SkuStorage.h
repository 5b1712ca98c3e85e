#pragma once
#include "core/prefs/PrefsStorage.h"
#include "game/services/payments/Products.h"

namespace lumaro::payments {

// What the store said about its products when it was last asked.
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

// Remembers them on the device, so that there are prices before the store has answered.
class CachingSkuStorage final : public ISkuStorage {
 public:
  static constexpr const char* CACHE_KEY = "sku.cache";

  explicit CachingSkuStorage(Ref<IPrefsStorage> storage) : storage(std::move(storage)) {}
  void Init() override;
  void Set(std::vector<SkuDetails> skuDetails) override;  // the valid ones
  void Clear() override;                                  // for the next run

 private:
  Ref<IPrefsStorage> storage;
};

}  // namespace lumaro::payments
