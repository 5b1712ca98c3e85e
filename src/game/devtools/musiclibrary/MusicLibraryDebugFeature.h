#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The developers' view of the music library: "QA/Music library" in the console's menu.
struct MusicLibraryDebugFeature {
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
  static void DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
};

}  // namespace lumaro
