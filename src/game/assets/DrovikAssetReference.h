#pragma once
#include "engine/scene/SceneObject.h"
#include "model/assets.h"

namespace lumaro {

class AssetBundleManager;

// Sits on a scene object that was made from an asset: the asset's bundle stays open as long as the object is there.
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
