#pragma once
#include "game/assets/bundles/AssetBundleLoadResult.h"

namespace lumaro {

// A bundle that is open, and how many need it. Each load takes one count on every bundle that it needs, and whoever
// holds what was loaded gives them back.
class OpenAssetBundle final : public Object {
 public:
  OpenAssetBundle(Ptr<assets::EngineAssetBundle> catalogueEntry, Ref<engine::AssetBundle> opened)
      : EngineAssetBundle(std::move(catalogueEntry)), AssetBundle(std::move(opened)) {}
  const Ptr<assets::EngineAssetBundle> EngineAssetBundle;
  const Ref<engine::AssetBundle> AssetBundle;
  int RefCount = 0;
  int LockCount = 0;  // stays open, needed or not
  bool IsLocked() const { return LockCount > 0; }
  bool CanCloseBundle() const { return RefCount == 0 && LockCount == 0; }
};

// Told before what lies in a bundle goes.
class iAssetBundleCloseListener {
 public:
  virtual ~iAssetBundleCloseListener() = default;
  virtual void AssetBundleCanClose(OpenAssetBundle& bundle) = 0;  // nobody needs it any more
  virtual void AssetBundleWillClose(OpenAssetBundle& bundle) = 0;
};

}  // namespace lumaro
