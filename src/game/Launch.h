#pragma once
#include "game/LaunchOptions.h"

namespace lumaro {

// The two steps that start the program. main and the whole-game tests both call them, so a test runs the same game
// that a player gets.

// Sets up the platform, the folders, the date and the developer switch, and registers all components.
void StartApplication(const LaunchOptions& options);

// Checks the installation and loads the first scene. From then on the game runs whenever the frame loop ticks.
void StartGame(const LaunchOptions& options);

}  // namespace lumaro
