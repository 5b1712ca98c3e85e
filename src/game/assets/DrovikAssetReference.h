#pragma once
#include "engine/scene/SceneObject.h"
#include "model/assets.h"

namespace lumaro {

class AssetBundleManager;

// A component of a scene object that was created from an asset. It keeps the asset's bundle open until the object is
// destroyed.
class DrovikAssetReference final : public Component {
 public:
  void Setup(Ptr<assets::EngineAsset> asset, AssetBundleManager* assetBundleManager);
  const Ptr<assets::EngineAsset>& EngineAsset() const { return engineAsset; }
  void OnDestroyed() override;
  using Authored = Fields<Component>;

 private:
  Ptr<assets::EngineAsset> engineAsset;
  Ref<AssetBundleManager> manager;
};

}  // namespace lumaro
