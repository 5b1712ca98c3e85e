#pragma once
#include "engine/assets/AssetBundle.h"
#include "model/assets.h"

namespace lumaro {

// How a request for a bundle ended. The error is for the log, one line for each thing that failed.
struct AssetBundleLoadResult {
  Ptr<assets::EngineAssetBundle> EngineAssetBundle;
  std::string BundleName;
  Ref<engine::AssetBundle> AssetBundle;
  std::string Error;
  bool IsError() const { return !Error.empty(); }
};

// An asset or a scene out of a bundle.
template <class T>
struct LoadFromAssetBundleResult {
  Ref<engine::AssetBundle> AssetBundle;
  Ref<T> LoadedThing;
  std::string Error;
  bool IsError() const { return !Error.empty(); }
};

}  // namespace lumaro
