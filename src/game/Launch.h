#pragma once
#include "game/LaunchOptions.h"

namespace lumaro {

// The two steps that start the program. Both main and the whole-game tests call them, so tests run the same game as
// players.

// Sets up the platform, the folders, the date and the developer switch, and registers all components.
void StartApplication(const LaunchOptions& options);

// Checks the installation and loads the first scene. After that, the game runs whenever the frame loop ticks.
void StartGame(const LaunchOptions& options);

}  // namespace lumaro
