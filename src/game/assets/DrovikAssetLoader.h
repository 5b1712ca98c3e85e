#pragma once
#include "engine/scene/SceneObject.h"
#include "model/assets.h"

namespace lumaro {

using assets::EngineAsset;  // a row of the asset catalogue

// A loaded asset. What it was loaded from stays open until Dispose.
template <class T>
class DrovikAssetObjectWrapper final : public lumaro::Object {
 public:
  DrovikAssetObjectWrapper(Ref<T> loaded, Ptr<assets::EngineAsset> from) : object(std::move(loaded)), engineAsset(std::move(from)) {}
  const Ref<T>& Object() const { return object; }
  const Ptr<assets::EngineAsset>& EngineAsset() const { return engineAsset; }
  void Dispose() {}  // what ships with the app has nothing to close

 private:
  Ref<T> object;
  Ptr<assets::EngineAsset> engineAsset;
};

template <class T>
struct ObjectLoadResult {
  Ref<T> Object;
  std::string Error;
  bool IsError() const { return !Error.empty(); }
};

// Turns rows of the asset catalogue into the objects that they stand for. It never throws for an asset that is missing:
// the result says what went wrong.
//   assetLoader->LoadObjectAsync<TextAsset>(song.audioAsset(), {this, &Player::OnLoaded});
class DrovikAssetLoader : public Component {
 public:
  static constexpr auto MANAGED_RES_PATH = "Managed/";
  static constexpr auto LOADERROR_NULLENGINEASSET = "Null Engine Asset";
  static constexpr auto LOADERROR_ASSETNOTDROVIKASSET = "Loaded Asset was not a DrovikAsset";

  using ResultCallback = Callback<ObjectLoadResult<EngineObject>>;
  template <class T> using WrapperCallback = Callback<ObjectLoadResult<DrovikAssetObjectWrapper<T>>>;

  void LoadAsync(Ptr<EngineAsset> asset, ResultCallback resultCallback);
  Task<> LoadAsyncCoroutine(Ptr<EngineAsset> asset, ResultCallback resultCallback);
  template <class T> void LoadObjectAsync(Ptr<EngineAsset> asset, WrapperCallback<T> resultCallback) { StartCoroutine(LoadObjectAsyncCoroutine<T>(asset, resultCallback)); }
  template <class T> Task<> LoadObjectAsyncCoroutine(Ptr<EngineAsset> asset, WrapperCallback<T> resultCallback);

  // At once; only what ships with the app.
  Ref<EngineObject> Load(const EngineAsset* asset);
  template <class T> Ref<T> Load(const EngineAsset* asset) { return AsKind<T>(Load(asset)); }

  using Authored = Fields<Component>;

 private:
  // A component is taken from its object.
  template <class T> static Ref<T> AsKind(const Ref<EngineObject>& loaded) {
    if constexpr (std::is_base_of_v<Component, T>)
      if (auto* object = As<SceneObject>(loaded)) return object->GetComponent<T>();
    return As<T>(loaded);
  }
};

template <class T>
Task<> DrovikAssetLoader::LoadObjectAsyncCoroutine(Ptr<EngineAsset> asset, WrapperCallback<T> resultCallback) {
  auto result = std::make_shared<ObjectLoadResult<EngineObject>>();
  co_await LoadAsyncCoroutine(asset, {this, [result](ObjectLoadResult<EngineObject> loaded) { *result = std::move(loaded); }});
  ObjectLoadResult<DrovikAssetObjectWrapper<T>> wrapped;
  wrapped.Error = result->Error;
  if (!result->IsError()) wrapped.Object = New<DrovikAssetObjectWrapper<T>>(AsKind<T>(result->Object), asset);
  if (resultCallback) resultCallback(wrapped);
}

}  // namespace lumaro
