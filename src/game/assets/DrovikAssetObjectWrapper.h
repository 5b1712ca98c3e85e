#pragma once
#include "model/assets.h"

namespace lumaro {

class AssetBundleManager;

// Whoever loaded an asset holds it by this, and lets go with Dispose.
class iEngineAssetObjectWrapper {
 public:
  virtual ~iEngineAssetObjectWrapper() = default;
  virtual Ref<EngineObject> BaseObject() const = 0;
  virtual const Ptr<assets::EngineAsset>& EngineAsset() const = 0;
  virtual void Dispose() = 0;
};

// Gives back the count that a load has taken on the bundles of an asset.
void LetGoOfBundle(const Ref<AssetBundleManager>& manager, const Ptr<assets::EngineAsset>& asset);

// A loaded asset. What it was loaded from stays open until Dispose, or until nobody holds this any more.
template <class T>
class DrovikAssetObjectWrapper final : public lumaro::Object, public iEngineAssetObjectWrapper {
 public:
  DrovikAssetObjectWrapper(Ref<T> loaded, Ptr<assets::EngineAsset> from, Ref<AssetBundleManager> manager)
      : object(std::move(loaded)), engineAsset(std::move(from)), assetBundleManager(std::move(manager)) {}
  const Ref<T>& Object() const { return object; }
  Ref<EngineObject> BaseObject() const override { return object; }
  const Ptr<assets::EngineAsset>& EngineAsset() const override { return engineAsset; }
  void Dispose() override { LetGoOfBundle(std::exchange(assetBundleManager, nullptr), engineAsset); }

 private:
  Ref<T> object;
  Ptr<assets::EngineAsset> engineAsset;
  Ref<AssetBundleManager> assetBundleManager;
};

}  // namespace lumaro
