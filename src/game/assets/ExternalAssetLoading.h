#pragma once
#include "engine/assets/SceneManager.h"
#include "model/assets.fwd.h"

namespace lumaro {

// Lets developer tools provide assets and scenes in place of the app's own resources. The game does not set these
// functions.
struct ExternalAssetLoading {
  static inline Static<Func<Ref<EngineObject>, Ptr<assets::EngineAsset>>> LoadAssetExternally;  // null: normal loading
  static inline Static<Func<Task<>, Ptr<assets::EngineAsset>, LoadSceneMode>> LoadSceneExternally;
};

}  // namespace lumaro
