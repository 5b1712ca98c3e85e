#include "game/ui/screens/EngineFactory.h"

#include "core/text/Utf16.h"
#include "game/app/contexts/DiContext.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/GameCanvas.h"
#include "game/ui/screens/PrefabsScene.h"
#include "model/assets.h"

namespace lumaro {

static constexpr const char* kDialogLock = "InstantiateUIDialog";
static constexpr int kInvalidPrefab = 2;

struct EngineFactory::ScreenRequest {
  Answer answer;
  InteractionLock lock;  // locks the input while a dialog loads
};

void EngineFactory::OnInjected() {
  if (boundCanvas) gameCanvas = boundCanvas.get();
  if (sessionFinished) sessionFinished->Add({this, [this](SessionFinished_Event) { End(); }});
}

// Ends all open requests, because their screens will not be created any more.
void EngineFactory::End() {
  destroyed = true;
  while (!screenRequests.empty()) FinishRequest(std::shared_ptr(screenRequests.front()), nullptr);
}

void EngineFactory::OnDiDestroyed() {
  End();
  for (auto& [id, holder] : loadedObjects)
    if (holder->loaded) holder->loaded->Dispose();
  loadedObjects.clear();
}

void EngineFactory::SetGameCanvas(GameCanvas* canvas) { gameCanvas = canvas; }

const Ref<RectTransform>& EngineFactory::GetLayer(ScreenLayer layer) const { return gameCanvas->Layer(layer); }
const Ref<RectTransform>& EngineFactory::TransitionLayer() const { return gameCanvas->TransitionLayer(); }
const Ref<RectTransform>& EngineFactory::TutorialLayer() const { return gameCanvas->TutorialLayer(); }

SceneObject* EngineFactory::InstantiateGameObject(const std::string& name, const Ref<Transform>& parent) {
  SceneObject* object = SceneObject::Create(name);
  SetupTransform(object->Transform(), parent, /*clearTransform=*/false);
  return object;
}

void EngineFactory::SetupTransform(Transform* transform, const Ref<Transform>& parent, bool clearTransform) {
  if (!transform) return;
  transform->SetParent(parent ? parent : Ref<Transform>(As<DiEngineContainer>(container.get())->Context().Placement()),
                       /*keepWorldPlacement=*/false);
  if (!clearTransform) return;
  transform->SetLocalPosition({});
  transform->SetLocalRotation({});
  transform->SetLocalScale({1, 1, 1});
}

SceneObject* EngineFactory::InstantiateFromPrefab(
    const Ref<SceneObject>& prefab, const Ref<Transform>& parent, bool clearTransform) {
  if (!prefab) return nullptr;
  SceneObject* copy =
      lumaro::Instantiate(*injector, prefab, As<DiEngineContainer>(container.get())->Context().Placement());
  SetupTransform(copy->Transform(), parent, clearTransform);
  return copy;
}

void EngineFactory::ReportInvalidPrefab(TypeKey type) const {
  Logger::ErrorCh("Config", kInvalidPrefab, Concat("Invalid prefab for type ", FullName(type)));
}

void EngineFactory::ReportOtherKind(const EngineAsset& asset, TypeKey wanted) const {
  Logger::WarnCh("Loading", Concat("Failed to load asset ", asset.name, " as a ", ShortName(wanted)));
}

// ---- Assets

void EngineFactory::LoadObject(const Ptr<EngineAsset>& asset, const Callback<EngineObject*>& callback) {
  if (!asset) {
    Logger::ErrorCh("Loading", 0, "Trying to load a null asset");
    return callback(nullptr);
  }
  std::shared_ptr<Holder>& holder = loadedObjects[asset->id];
  bool isFirst = !holder;
  if (isFirst) holder = std::make_shared<Holder>();
  ++holder->references;
  if (!holder->isLoading) return callback(holder->loaded ? holder->loaded->Object().get() : nullptr);
  holder->waiting.Add(callback);
  if (!isFirst) return;
  assetLoader->LoadObjectAsync<EngineObject>(
      asset, {this, [this, holder, id = asset->id](const auto& result) { OnLoaded(holder, id, result); }});
}

void EngineFactory::OnLoaded(const std::shared_ptr<Holder>& holder, const std::string& id,
                             const ObjectLoadResult<DrovikAssetObjectWrapper<EngineObject>>& result) {
  if (result.IsError())
    Logger::ErrorCh("Loading", StringHash32(result.Error), Concat("Failed to load asset ", id, ": ", result.Error));
  holder->isLoading = false;
  if (destroyed && result.Object) result.Object->Dispose();
  else holder->loaded = result.Object;
  holder->waiting.Dispatch(holder->loaded ? holder->loaded->Object().get() : nullptr);
  holder->waiting.RemoveAll();
}

void EngineFactory::UnloadObject(const Ptr<EngineAsset>& asset) {
  if (asset) Release(asset->id);
}

// If LoadAsync returned a component, the loaded object is its owner.
void EngineFactory::UnloadObject(const EngineObject& loadedObject) {
  const auto* component = As<const Component>(&loadedObject);
  const EngineObject* whole = component ? component->Owner().get() : &loadedObject;
  for (const auto& [id, holder] : loadedObjects)
    if (holder->loaded && holder->loaded->Object().get() == whole) return Release(id);
}

void EngineFactory::Release(std::string assetId) {
  auto* holder = loadedObjects.Find(assetId);
  if (!holder || (*holder)->isLoading || --(*holder)->references > 0) return;
  if ((*holder)->loaded) (*holder)->loaded->Dispose();
  loadedObjects.erase(assetId);
}

Task<> EngineFactory::WaitForDelay(float delay, Callback<float> onDelayUpdate) {
  for (float waited = 0; waited < delay; waited += FrameClock::Current().DeltaTime()) {
    if (onDelayUpdate) onDelayUpdate(waited / delay);
    co_await NextFrame();
  }
  if (onDelayUpdate) onDelayUpdate(1);
}

void EngineFactory::InstantiateAsset(const Ptr<EngineAsset>& asset, TypeKey type, const Ref<Transform>& parent,
                                     bool clearTransform, Callback<SceneObject*> onInstantiated) {
  if (!asset) Logger::ErrorCh("Loading", 0, Concat("Trying to load null asset - ", ShortName(type)));
  if (destroyed) return;
  assetLoader->InstantiateGameObjectAsync(
      asset, {this, [this, parent, clearTransform, onInstantiated](const ObjectLoadResult<SceneObject>& result) {
                if (destroyed) {
                  if (result.Object) Destroy(result.Object);
                  return;
                }
                if (result.Object) {
                  SetupTransform(result.Object->Transform(), parent, clearTransform);
                  container->Inject(*result.Object);
                }
                onInstantiated(result.Object.get());
              }});
}

// ---- Screens

void EngineFactory::PlaceOnCanvas(UIScreen& screen) {
  gameCanvas->AddScreen(&screen);
  screen.Initialise();
  screen.OnLoaded();
}

void EngineFactory::PlaceDialog(UIDialog& dialog) {
  gameCanvas->AddDialog(&dialog);
  dialog.Owner()->SetActive(false);
  dialog.Initialise();
}

bool EngineFactory::TryInstantiateScreenFromScenePrefab(
    const ComponentType& screenType, ScreenLayer layer, ScreenCallback onInstantiated) {
  Component* prefab = prefabsScene ? prefabsScene->FindPrefabWithComponent(screenType) : nullptr;
  auto* screen = As<UIScreen>(prefab);
  if (!screen) return false;
  auto* dialog = As<UIDialog>(screen);
  if (dialog) {
    dialog->Owner()->SetActive(false);
    dialog->Placement()->SetParent(GetLayer(ScreenLayer::Dialog), /*keepWorldPlacement=*/false);
    if (auto* rect = As<RectTransform>(dialog->Placement())) QVUIExtensions::StretchToParent(*rect);
  } else {
    screen->Placement()->SetParent(GetLayer(layer), /*keepWorldPlacement=*/false);
    screen->Owner()->SetActive(true);
  }
  container->Inject(*screen->Owner());
  if (dialog) PlaceDialog(*dialog);
  else PlaceOnCanvas(*screen);
  if (onInstantiated) onInstantiated(screen);
  return true;
}

void EngineFactory::InstantiateUIScreen(
    const Ptr<EngineAsset>& asset, ScreenLayer layer, ScreenCallback onInstantiated) {
  if (layer == ScreenLayer::Dialog) InstantiateDialog(asset, KeyOf<UIScreen>(), Narrowed(onInstantiated));
  else InstantiateScreen(asset, GetLayer(layer), KeyOf<UIScreen>(), Narrowed(onInstantiated));
}

std::shared_ptr<EngineFactory::ScreenRequest> EngineFactory::BeginRequest(Answer answer, bool locksInput) {
  const auto request = screenRequests.emplace_back(std::make_shared<ScreenRequest>(std::move(answer)));
  if (locksInput && eventBus) request->lock = InteractionLock(*eventBus, kDialogLock);
  return request;
}

void EngineFactory::FinishRequest(const std::shared_ptr<ScreenRequest>& request, UIScreen* screen) {
  if (std::erase(screenRequests, request) == 0) return;
  request->lock.End();
  request->answer(screen);
}

void EngineFactory::InstantiateScreen(
    const Ptr<EngineAsset>& asset, const Ref<RectTransform>& layer, TypeKey type, Answer answer, bool locksInput) {
  if (destroyed) return answer(nullptr);
  const auto request = BeginRequest(std::move(answer), locksInput);
  auto onMade = [this, asset, type, request](SceneObject* made) {
    auto* screen = made ? made->GetComponent<UIScreen>() : nullptr;
    if (screen) PlaceOnCanvas(*screen);
    else
      Logger::ErrorCh(
          "Loading", 0, Concat("Failed to load screen of type ", ShortName(type), " - ", asset ? asset->name : ""));
    FinishRequest(request, screen);
  };
  InstantiateAsset(asset, type, layer, /*clearTransform=*/false, {this, onMade});
}

void EngineFactory::InstantiateDialog(const Ptr<EngineAsset>& asset, TypeKey type, Answer answer) {
  if (!asset)
    Logger::ErrorCh(
        "Loading", 0, Concat("Failed to load dialog of type ", ShortName(type), " because the asset is null."));
  if (!asset || destroyed) return answer(nullptr);
  const auto request = BeginRequest(std::move(answer), /*locksInput=*/true);
  auto onMade = [this, asset, type, request](SceneObject* made) {
    auto* screen = made ? made->GetComponent<UIScreen>() : nullptr;
    auto* dialog = As<UIDialog>(screen);
    // A screen that is not a dialog can also be on the dialog layer, for example a toast. This is only an error if the
    // caller wants a dialog.
    if (!dialog && type != KeyOf<UIScreen>()) screen = nullptr;
    if (dialog) PlaceDialog(*dialog);
    else if (screen) PlaceOnCanvas(*screen);
    else Logger::ErrorCh("Loading", 0, Concat("Failed to load dialog of type ", ShortName(type), " - ", asset->name));
    FinishRequest(request, screen);
  };
  InstantiateAsset(asset, type, GetLayer(ScreenLayer::Dialog), /*clearTransform=*/false, {this, onMade});
}

Task<> EngineFactory::LoadSceneAsync(Ptr<EngineAsset> sceneAsset, LoadSceneMode mode, Callback<float> progressCallback,
                                     Callback<Scene*> onSceneLoaded) {
  if (!sceneAsset) Logger::ErrorCh("Loading", 0, "Trying to load null scene");
  co_await assetLoader->LoadSceneAsyncCoroutine(
      sceneAsset, mode,
      {this,
       [onSceneLoaded](const SceneLoadResult& result) {
         if (result.IsError()) Logger::ErrorCh("Loading", 0, Concat("Error loading scene: ", result.Error));
         else if (onSceneLoaded) onSceneLoaded(result.Scene.get());
       }},
      progressCallback);
}

}  // namespace lumaro
