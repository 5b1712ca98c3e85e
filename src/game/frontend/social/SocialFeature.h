#pragma once
#include "game/app/contexts/Feature.h"
#include "model/config/interface.fwd.h"

namespace lumaro {

// The screens of friends, leaderboards (../leaderboards) and profiles (../players, ../profile).
struct SocialFeature {
  static void BindSession(DiContainer& session);
  static void BindFrontend(DiContainer& frontend);
  static void BindSong(DiContainer& song);
  static void RegisterTypes();
  static void DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
  static void DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
  static void DefineSongScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
};

}  // namespace lumaro
