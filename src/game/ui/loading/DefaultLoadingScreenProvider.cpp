#include "game/ui/loading/DefaultLoadingScreenProvider.h"

#include "game/config/Config.h"
#include "model/assets.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/noxaudio.h"

namespace lumaro {

Ptr<assets::EngineAsset> DefaultLoadingScreenProvider::TemplateOf(LoadingScreenType type) const {
  // The title screen appears before the game's configuration is read, so the audio configuration names its template.
  if (type == LoadingScreenType::LoadingTitle)
    if (assets::EngineAsset* title = Config::AudioConfig().Settings->LoadingScreenTitle()) return title;
  const config::UIConfig& ui = *Config::GameConfig().UIConfig;
  switch (type) {
    case LoadingScreenType::LoadingTitle: return ui.Screens->LoadingScreenTitle();
    case LoadingScreenType::RhythmGame: return ui.LoadingScreens->RhythmGame();
    case LoadingScreenType::IntroQuestionnaire: return ui.LoadingScreens->IntroQuestionnaire();
    default: return ui.LoadingScreens->Default();
  }
}

}  // namespace lumaro
