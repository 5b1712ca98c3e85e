#pragma once
#include "engine/assets/AssetBundle.h"
#include "model/assets.h"

namespace lumaro {

// The result of a request for a bundle. The error text is for the log. It has one line for each failure.
struct AssetBundleLoadResult {
  Ptr<assets::EngineAssetBundle> EngineAssetBundle;
  std::string BundleName;
  Ref<engine::AssetBundle> AssetBundle;
  std::string Error;
  bool IsError() const { return !Error.empty(); }
};

// The result of loading an asset or a scene from a bundle.
template <class T>
struct LoadFromAssetBundleResult {
  Ref<engine::AssetBundle> AssetBundle;
  Ref<T> LoadedThing;
  std::string Error;
  bool IsError() const { return !Error.empty(); }
};

}  // namespace lumaro
