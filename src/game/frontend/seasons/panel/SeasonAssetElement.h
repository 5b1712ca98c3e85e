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

// A place for a part of the season's screens that the configuration names as an asset, and that may have to be
// downloaded. It holds one copy of the asset for each season. An asset that cannot be loaded leaves it in "Loading".
class SeasonAssetElement : public UIElement, public iEngineAssetLoadProgressListener {
 public:
  void CleanupLoadedAsset();

  void AssetBundleLoadUpdate(EngineAssetLoadState loadState, const EngineAssetLoadProgressData& data) override;
  void OnDestroyed() override { CleanupLoadedAsset(); }

 protected:
  bool IsSetUpFor(const logic::LiveOpsSeasonTemplate* other) const { return season && other == season.get(); }
  void Load(logic::LiveOpsSeasonTemplate* forSeason, assets::EngineAsset* prefab);
  virtual bool OnPlaced(SceneObject& copy) = 0;  // false: it lacks the expected component, and is destroyed

  Inject<config::GameConfig> gameConfig;

 private:
  void SetState(bool loading, bool loaded);

  Inject<EngineAssetAssetLoader> assetLoader;
  Inject<EngineFactory> engineFactory;

  Ref<Transform> container;
  Ref<SeasonAssetElementState> states;
  Ref<VantorEngineAssetLoaderProgressElement> downloadProgressElement;  // may be missing

  Ptr<logic::LiveOpsSeasonTemplate> season;
  Ptr<assets::EngineAsset> asset;
  Ref<SceneObject> loadedObject;

 public:
  using Self = SeasonAssetElement;
  using Authored = Fields<UIElement, &Self::container, &Self::states, &Self::downloadProgressElement>;
};

}  // namespace lumaro
