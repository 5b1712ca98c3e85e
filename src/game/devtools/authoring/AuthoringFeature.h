#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// What authors of beatmaps need: their song list, and the link to the workstation in which they edit the notes.
// No start needs --developer for it. Which of it exists depends on the start-up type.
struct AuthoringFeature {
  // For all contexts that are made from now on. `workstation` is the address at which the game waits for the
  // workstation, such as "127.0.0.1:8090"; empty: that one.
  static void Bind(const std::string& workstation);
  static void RegisterTypes();
};

// The bindings of the link. Only the start-up type Beatmapping has them.
struct ReaperInstallers {
  static bool CanInstantiate();
  static void Session(DiContainer& session);
  static void FrontEnd(DiContainer& frontend);
  static void RhythmGame(DiContainer& song);
};

}  // namespace lumaro
