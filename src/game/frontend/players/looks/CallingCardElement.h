#pragma once
#include "game/assets/streaming/EngineAssetLoader.h"
#include "game/services/social/SocialNames.h"
#include "game/ui/UIElement.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "model/assets.fwd.h"
#include "model/vantor.model/cosmetics.fwd.h"

namespace lumaro {

class CallingCardVisualsElement;
class EngineAssetAssetLoader;
class EngineFactory;
class FlowImage;
class VantorEngineAssetLoaderProgressElement;

enum class CallingCardLoad { Loading, Loaded };
class CallingCardElementState final : public TypedFlowMultiToggle<CallingCardLoad> {
 public:
  using State = CallingCardLoad;
};

// A calling card: the banner behind a player's name. Its template is an asset that may have to be downloaded first.
// Template of this element: Managed/profile/CallingCard.
class CallingCardElement final : public UIElement, public iEngineAssetLoadProgressListener {
 public:
  void Setup(const Ptr<CallingCardTemplate>& card, const Ptr<model::CallingCardTO>& ownersRecord = {});
  void CleanupLoadedAsset();

  void AssetBundleLoadUpdate(EngineAssetLoadState loadState, const EngineAssetLoadProgressData& data) override;
  void OnDestroyed() override { CleanupLoadedAsset(); }

 private:
  assets::EngineAsset* GetVisualPrefab() const;
  void SetupTintableGraphics();
  void SetLoaded(bool loaded);

  Inject<EngineFactory> engineFactory;
  Inject<EngineAssetAssetLoader> assetLoader;
  Inject<config::GameConfig> gameConfig;

  Ref<Transform> visualsParent;
  Ref<VantorEngineAssetLoaderProgressElement> downloadProgressElement;  // can be null
  Ref<CallingCardElementState> states;
  std::vector<Ref<FlowImage>> tintableGraphics;  // parts of the frame that take the card's gradient

  Ref<CallingCardVisualsElement> visuals;
  Ptr<CallingCardTemplate> callingCardTemplate;
  Ptr<model::CallingCardTO> callingCardTO;
  Ptr<assets::EngineAsset> prefabAsset;  // the asset that is loading or loaded

 public:
  using Authored = Fields<UIElement, &CallingCardElement::visualsParent, &CallingCardElement::downloadProgressElement,
                          &CallingCardElement::states, &CallingCardElement::tintableGraphics>;
};

}  // namespace lumaro
