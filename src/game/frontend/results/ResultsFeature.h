#pragma once
#include "game/app/contexts/Feature.h"
#include "model/config/interface.fwd.h"

namespace lumaro {

// Everything after a song: the offer to continue, the results, and the elements that show grades.
struct ResultsFeature {
  static void BindSession(DiContainer& session);
  static void BindSong(DiContainer& song, Type flowType);  // see GameSetup::GameOverFlowType
  static void RegisterTypes();
  static void DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
  static void DefineSongScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
};

}  // namespace lumaro
