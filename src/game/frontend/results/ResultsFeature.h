#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The end of a song: the offer to continue, the results, and grades wherever they are shown.
struct ResultsFeature {
  static void BindSession(DiContainer& session);
  static void BindSong(DiContainer& song, Type flowType);  // GameSetup::GameOverFlowType
  static void RegisterTypes();
  static void DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
  static void DefineSongScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
};

}  // namespace lumaro
