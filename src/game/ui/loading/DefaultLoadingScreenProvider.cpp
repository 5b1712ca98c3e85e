#include "game/ui/loading/DefaultLoadingScreenProvider.h"

#include "game/startup/Config.h"
#include "game/ui/EngineFactory.h"
#include "game/ui/canvas/GameCanvas.h"
#include "model/assets.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/noxaudio.h"

namespace lumaro {

static Ptr<EngineAsset> TemplateOf(LoadingScreenType type) {
  // The title stands before the game's configuration is read.
  if (type == LoadingScreenType::LoadingTitle && !Config::AudioConfig().Settings->LoadingScreenTitle.empty())
    return Config::AssetConfig().GetAssetById(Config::AudioConfig().Settings->LoadingScreenTitle);
  const config::UIConfig& ui = *Config::GameConfig().UIConfig;
  switch (type) {
    case LoadingScreenType::LoadingTitle: return ui.Screens->LoadingScreenTitle();
    case LoadingScreenType::RhythmGame: return ui.LoadingScreens->RhythmGame();
    case LoadingScreenType::IntroQuestionnaire: return ui.LoadingScreens->IntroQuestionnaire();
    default: return ui.LoadingScreens->Default();
  }
}

Task<> DefaultLoadingScreenProvider::CreateLoadingScreenIfNecessary(LoadingScreenType type, Ref<EngineFactory> overrideEngineFactory,
                                                                    Callback<LoadingScreen*> onComplete) {
  if (!GetLoadingScreenForType(type)) {
    Ref<EngineFactory> factory = overrideEngineFactory ? overrideEngineFactory : Ref<EngineFactory>(engineFactory.get());
    Ptr<EngineAsset> asset = TemplateOf(type);
    Ref<LoadingScreen> prefab = asset ? co_await factory->Load<LoadingScreen>(asset) : nullptr;
    if (prefab && !GetLoadingScreenForType(type)) SetLoadingScreen(type, factory->InstantiateUITransitionScreen(prefab));
  }
  if (onComplete) onComplete(GetLoadingScreenForType(type));
}

}  // namespace lumaro
