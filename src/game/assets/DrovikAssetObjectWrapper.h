#pragma once
#include "model/assets.h"

namespace lumaro {

class AssetBundleManager;

// A loaded asset. The class that loaded it calls Dispose when it no longer needs the asset.
class iEngineAssetObjectWrapper {
 public:
  virtual ~iEngineAssetObjectWrapper() = default;
  virtual Ref<EngineObject> BaseObject() const = 0;
  virtual const Ptr<assets::EngineAsset>& EngineAsset() const = 0;
  virtual void Dispose() = 0;
};

// Releases the bundles that a load of this asset has opened.
void LetGoOfBundle(const Ref<AssetBundleManager>& manager, const Ptr<assets::EngineAsset>& asset);

// A loaded asset. Its bundle stays open until Dispose is called, even if the wrapper is destroyed before.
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
