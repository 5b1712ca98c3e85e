#include "game/ui/screens/ScreenManager.h"

#include "engine/assets/ObjectTemplate.h"
#include "game/ui/blur/UIBlurrer.h"
#include "game/ui/input/InteractionLock.h"
#include "model/assets.h"

namespace lumaro {

static constexpr int kWrongScreen = 2701, kNoTemplate = 14;

void ScreenManager::Request(const ComponentType& type, Callback<UIScreen*> onLoaded, bool lockInput) {
  if (UIScreen* screen = container.GetScreen(type)) return onLoaded(screen);

  const ScreenDefinition* definition = container.GetScreenDef(type);
  if (!definition || !definition->EngineFactory || !definition->EngineFactory->Alive()) return onLoaded(nullptr);

  auto lock = std::make_shared<InteractionLock>();
  if (lockInput) *lock = InteractionLock(*eventBus, "RequestScreen");
  Load& current = screensCurrentlyLoading[type.key];
  bool first = !current;
  if (first) current = std::make_shared<ScreenToLoad>();
  Load load = current;
  load->OnLoaded.Add({this, [&type, onLoaded, lock](UIScreen* screen) {
                        if (screen && !type.cast(screen)) {
                          Logger::ErrorCh(
                              "UI", kWrongScreen, "Requested prefab", screen->Name(), "was expected to be of type",
                              FullName(type.key), "but it was actually", FullName(screen->ClassType().key));
                          screen = nullptr;
                        }
                        onLoaded(screen);
                        lock->End();
                      }});
  if (first) LoadScreen(*definition, load);
}

// A dialog needs no entry in the asset catalogue if its template has the name of its class.
static Ptr<EngineAsset> AssetOf(const ScreenDefinition& definition) {
  if (definition.Asset) return definition.Asset;
  auto asset = New<EngineAsset>();
  asset->id = asset->name = ShortName(definition.Type->key);
  return asset;
}

void ScreenManager::LoadScreen(const ScreenDefinition& definition, const Load& load) {
  EngineFactory::ScreenCallback loaded{
      this, [this, definition, load](UIScreen* screen) { HandleScreenLoaded(definition, load, screen); }};
  if (definition.EngineFactory->TryInstantiateScreenFromScenePrefab(*definition.Type, definition.Layer, loaded)) return;
  definition.EngineFactory->InstantiateUIScreen(AssetOf(definition), definition.Layer, loaded);
}

void ScreenManager::HandleScreenLoaded(const ScreenDefinition& definition, const Load& load, UIScreen* screen) {
  if (screen) {
    if (definition.PersistenceType == ScreenPersistenceType::NeverPersist) screen->SetDestroyOnTransitionOut(true);
    if (!load->discard) container.SetScreen(*definition.Type, screen);
    container.SortScreens(definition.Layer);
    if (blurrer) blurrer->RefreshBlurrerPositions();
  } else if (!definition.Asset && definition.EngineFactory->Alive()) {
    Logger::Error(
        kNoTemplate,
        Concat("LoadScreen: asset is null for screen of type ", FullName(definition.Type->key),
               ". Either the prefab is new and doesn't exist in the build yet OR it is supposed to be in the prefab "
               "scene (such as MainMenu scene)"));
  }
  if (!load->discard) screensCurrentlyLoading.erase(definition.Type->key);
  load->OnLoaded.Dispatch(screen);
  if (screen && load->discard) Destroy(screen->Owner());
}

void ScreenManager::AddScreen(const ScreenDefinition& definition) {
  if (!container.AddScreenConfig(definition)) return;
  if (definition.CreationType == ScreenCreationType::CreateWithContext)
    Request(*definition.Type, [](UIScreen*) {}, /*lockInput=*/false);
}

void ScreenManager::DestroyScreen(const ComponentType& screenType) {
  if (UIScreen* screen = container.GetScreen(screenType)) {
    screen->Deinitialise();
    Destroy(screen->Owner());
    container.SetScreen(screenType, nullptr);
  }
  if (Load* loading = screensCurrentlyLoading.Find(screenType.key)) {
    (*loading)->discard = true;
    screensCurrentlyLoading.erase(screenType.key);  // the next request loads the screen again
  }
}

void ScreenManager::RemoveScreenConfig(const ComponentType& screenType) {
  DestroyScreen(screenType);
  container.RemoveScreen(screenType);
}

Task<> ScreenManager::EnsureAllScreensLoaded() {
  while (HasScreensCurrentlyLoading()) co_await NextFrame();
}

void ScreenManager::InitialiseScreens(const std::vector<ScreenDefinition>& definitions) {
  for (const ScreenDefinition& definition : definitions)
    if (UIScreen* screen = container.GetScreen(*definition.Type)) screen->Initialise();
}

Task<> ScreenManager::CloseAndDisableScreens(std::vector<ScreenDefinition> definitions) {
  for (const ScreenDefinition& definition : definitions) {
    Ref<UIScreen> screen = container.GetScreen(*definition.Type);
    while (screen && screen->State() == ScreenState::TransitioningIn) co_await NextFrame();
    if (screen && screen->CanClose()) screen->Close();
  }
  for (const ScreenDefinition& definition : definitions) {
    Ref<UIScreen> screen = container.GetScreen(*definition.Type);
    while (screen && !screen->CanEnter()) co_await NextFrame();
    if (screen) screen->Owner()->SetActive(false);
    if (definition.PersistenceType == ScreenPersistenceType::DestroyWhenContextDestroyed) continue;
    if (definition.Asset && !screensCurrentlyLoading.Find(definition.Type->key))
      ObjectTemplate::Unload(DrovikAssetLoader::MANAGED_RES_PATH + definition.Asset->id);
    if (screen) DestroyScreen(*definition.Type);
  }
}

}  // namespace lumaro
