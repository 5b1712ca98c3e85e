#pragma once
#include "game/assets/streaming/EngineAssetAssetLoader.h"
#include "game/ui/UIElement.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "logic/seasons/UserSeasons.h"

namespace lumaro {

class EngineFactory;
class VantorEngineAssetLoaderProgressElement;

enum class SeasonAssetLook { Loading, Loaded };

class SeasonAssetElementState final : public TypedFlowMultiToggle<SeasonAssetLook> {
 public:
  using Authored = Fields<TypedFlowMultiToggle<SeasonAssetLook>>;
};

// Base class for a part of the season screens that comes from an asset, which may have to be downloaded. It creates one
// instance of the asset for each season. If the asset cannot be loaded, the state stays "Loading".
class SeasonAssetElement : public UIElement, public iEngineAssetLoadProgressListener {
 public:
  void CleanupLoadedAsset();

  void AssetBundleLoadUpdate(EngineAssetLoadState loadState, const EngineAssetLoadProgressData& data) override;
  void OnDestroyed() override { CleanupLoadedAsset(); }

 protected:
  bool IsSetUpFor(const logic::LiveOpsSeasonTemplate* other) const { return season && other == season.get(); }
  void Load(logic::LiveOpsSeasonTemplate* forSeason, assets::EngineAsset* prefab);
  virtual Ref<SceneObject> PrefabFor(const Ref<SceneObject>& loaded) { return loaded; }
  // Returns false if the component is missing; then the instance is destroyed.
  virtual bool OnPlaced(SceneObject& copy) = 0;

  Inject<config::GameConfig> gameConfig;

 private:
  void SetState(bool loading, bool loaded);

  Inject<EngineAssetAssetLoader> assetLoader;
  Inject<EngineFactory> engineFactory;

  Ref<Transform> container;
  Ref<SeasonAssetElementState> states;
  Ref<VantorEngineAssetLoaderProgressElement> downloadProgressElement;  // can be null

  Ptr<logic::LiveOpsSeasonTemplate> season;
  Ptr<assets::EngineAsset> asset;
  Ref<SceneObject> loadedObject;

 public:
  using Self = SeasonAssetElement;
  using Authored = Fields<UIElement, &Self::container, &Self::states, &Self::downloadProgressElement>;
};

}  // namespace lumaro
