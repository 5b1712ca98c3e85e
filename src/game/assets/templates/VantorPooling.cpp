#include "game/assets/templates/VantorPooling.h"

#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/SessionContext.h"
#include "game/assets/EngineAssetExtensions.h"

namespace lumaro {

static constexpr const char* kPoolingChannel = "Pooling";

void VantorPooling::OnInjected() {
  InstanceCreated.Add(this, &VantorPooling::OnCreated);
  if (auto* container = As<DiEngineContainer>(diContainer.get())) KeepUnusedCopiesIn(container->Context());
}

// The unused copies lie below the context's own object, because loading a song destroys everything in the scene.
void VantorPooling::KeepUnusedCopiesIn(DiContext& context) {
  const char* name = As<SessionContext>(&context) ? "SleptPooledObjects-SessionBound" : "SleepingPooledGameObjects";
  SceneObject* unused = SceneObject::Create(name, context.Owner()->Transform());
  unused->SetActive(false);
  SetSleptContainer(unused->Transform());
}

void VantorPooling::OnCreated(PooledGameObject* instance) {
  injector->Inject(*instance->Owner());
  vantorPoolingListeners.Tell([instance](IVantorPoolingListener& listener) {
    listener.OnVantorPoolInstanceCreated(*instance);
  });
}

void VantorPooling::Keep(const EngineAsset& asset, const Ref<iEngineAssetObjectWrapper>& loaded,
                         const std::string& error) {
  const bool isUsable = loaded && loaded->BaseObject();
  if (!isUsable) Logger::WarnCh(kPoolingChannel, Concat("Cannot pool ", asset.name, " (", asset.id, "): ", error));
  // Another load of the same asset may have finished first.
  const bool isKept = isUsable && loadedAssets.try_emplace(asset.id, loaded).second;
  if (loaded && !isKept) loaded->Dispose();
}

void VantorPooling::MakeCopies(const EngineAsset& asset, int amount) {
  const auto loaded = loadedAssets.find(asset.id);
  if (loaded == loadedAssets.end()) return;
  const Ref<EngineObject> original = loaded->second->BaseObject();
  const auto* component = As<Component>(original);
  PrePool(component ? component->Owner().get() : As<SceneObject>(original), amount);
}

Ref<EngineObject> VantorPooling::FindTemplate(const EngineAsset* asset, const char* caller) const {
  const auto loaded = asset ? loadedAssets.find(asset->id) : loadedAssets.end();
  if (loaded != loadedAssets.end()) return loaded->second->BaseObject();
  Logger::ErrorCh(
      kPoolingChannel, 0,
      Concat(caller, " Can't pull asset from pool as it hasn't been PrePooled - id:",
             EngineAssetExtensions::GetGuid(asset), ", name:", asset ? asset->name : ""));
  return nullptr;
}

SceneObject* VantorPooling::TryGetByComponent(
    const EngineAsset* asset, TypeKey component, const Ref<Transform>& parent, bool worldPositionStays) {
  const Ref<EngineObject> original = FindTemplate(asset, "TryGetC<T>");
  if (!original) return nullptr;
  if (const auto* found = As<Component>(original)) return TryGet(found->Owner(), parent, worldPositionStays);
  Logger::ErrorCh(
      kPoolingChannel, 0,
      Concat("TryGetC<T> Can't convert PrePooled game object to ", FullName(component),
             " make sure you're using the generics prepool method for ", asset->name));
  return nullptr;
}

SceneObject* VantorPooling::TryGet(const EngineAsset* asset, const Ref<Transform>& parent, bool worldPositionStays) {
  const Ref<EngineObject> original = FindTemplate(asset, "TryGet");
  if (!original) return nullptr;
  if (const Ref<SceneObject> found = As<SceneObject>(original)) return TryGet(found, parent, worldPositionStays);
  Logger::ErrorCh(
      kPoolingChannel, 0,
      Concat(
          "TryGet Can't convert PrePooled component to GameObject, make sure you're using the prepool method without generics for ",
          asset->name));
  return nullptr;
}

void VantorPooling::OnDiDestroyed() {
  Dispose();
  for (auto& [id, loaded] : loadedAssets) loaded->Dispose();
  loadedAssets.clear();
}

}  // namespace lumaro
