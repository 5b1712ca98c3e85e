#pragma once
#include "engine/scene/SceneManager.h"
#include "model/assets.fwd.h"

namespace lumaro {

// Lets a developer's tool supply assets and scenes that DrovikAssetLoader would otherwise take from the app's own
// resources. The game sets neither.
struct ExternalAssetLoading {
  static inline Static<Func<Ref<EngineObject>, Ptr<assets::EngineAsset>>> LoadAssetExternally;  // none: load as usual
  static inline Static<Func<Task<>, Ptr<assets::EngineAsset>, LoadSceneMode>> LoadSceneExternally;
};

}  // namespace lumaro
