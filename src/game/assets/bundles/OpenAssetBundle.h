#pragma once
#include "game/assets/bundles/AssetBundleLoadResult.h"

namespace lumaro {

// An open bundle and its reference count. Each load increases the count of every bundle that it needs. The caller
// decreases it again when the loaded asset is no longer in use.
class OpenAssetBundle final : public Object {
 public:
  OpenAssetBundle(Ptr<assets::EngineAssetBundle> catalogueEntry, Ref<engine::AssetBundle> opened)
      : EngineAssetBundle(std::move(catalogueEntry)), AssetBundle(std::move(opened)) {}
  const Ptr<assets::EngineAssetBundle> EngineAssetBundle;
  const Ref<engine::AssetBundle> AssetBundle;
  int RefCount = 0;
  int LockCount = 0;  // above 0: the bundle stays open even if it is not in use
  bool IsLocked() const { return LockCount > 0; }
  bool CanCloseBundle() const { return RefCount == 0 && LockCount == 0; }
};

// Called before the objects of a bundle are destroyed.
class iAssetBundleCloseListener {
 public:
  virtual ~iAssetBundleCloseListener() = default;
  virtual void AssetBundleCanClose(OpenAssetBundle& bundle) = 0;  // the bundle is no longer in use
  virtual void AssetBundleWillClose(OpenAssetBundle& bundle) = 0;
};

}  // namespace lumaro
