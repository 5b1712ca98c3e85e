#include "game/ui/loading/LoadingScreenProvider.h"

#include "game/ui/screens/EngineFactory.h"
#include "model/assets.h"

namespace lumaro {

Task<> LoadingScreenProvider::CreateLoadingScreenIfNecessary(
    LoadingScreenType type, Ref<EngineFactory> overrideEngineFactory, Callback<LoadingScreen*> onComplete) {
  if (!GetLoadingScreenForType(type)) {
    Ref<EngineFactory> factory =
        overrideEngineFactory ? overrideEngineFactory : Ref<EngineFactory>(engineFactory.get());
    Ptr<EngineAsset> asset = TemplateOf(type);
    Ref<LoadingScreen> prefab = asset ? co_await factory->Load<LoadingScreen>(asset) : nullptr;
    if (prefab && !GetLoadingScreenForType(type))
      SetLoadingScreen(type, factory->InstantiateUITransitionScreen(prefab));
  }
  if (onComplete) onComplete(GetLoadingScreenForType(type));
}

LoadingScreen* LoadingScreenProvider::GetLoadingScreenForType(LoadingScreenType type) const {
  auto found = loadingScreenByType.find(type);
  return found == loadingScreenByType.end() ? nullptr : found->second.get();
}

void LoadingScreenProvider::RemoveAndDestroyLoadingScreen(LoadingScreenType type, bool destroy) {
  LoadingScreen* screen = GetLoadingScreenForType(type);
  if (screen && destroy) Destroy(screen->Owner());
  loadingScreenByType.erase(type);
}

void LoadingScreenProvider::SetLoadingScreen(LoadingScreenType type, LoadingScreen* screen) {
  if (GetLoadingScreenForType(type))
    return Logger::ErrorCh(
        "Loading", 0, "LoadingScreenController::SetLoadingScreen with loadingScreenType:", EnumName(type),
        " already exists");
  loadingScreenByType[type] = screen;
}

}  // namespace lumaro
