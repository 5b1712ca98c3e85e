#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The tools for authors of beatmaps: their song list, and the link to the workstation. The workstation is the music
// software in which an author writes the notes.
// These tools do not need --developer. The start-up type decides which of them are bound.
struct AuthoringFeature {
  // Adds the tools to all contexts that are created from now on. The game waits for the workstation at this address,
  // such as "127.0.0.1:8090". An empty text means that address.
  static void Bind(const std::string& workstation);
  static void RegisterTypes();
};

// Binds the services of the link. Only the start-up type Beatmapping has them.
struct ReaperInstallers {
  static bool CanInstantiate();
  static void Session(DiContainer& session);
  static void FrontEnd(DiContainer& frontend);
  static void RhythmGame(DiContainer& song);
};

}  // namespace lumaro
