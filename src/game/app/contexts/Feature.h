#pragma once
#include "core/injection/DiContainer.h"

// Each folder has a struct `<Name>Feature` that adds the folder's classes to the game. It has some of these static
// functions:
//
//   BindBootstrap           binds services that need no configuration and exist until the process ends
//   BindApp                 binds services that need the configuration and exist until the process ends
//   BindSession             binds services of one session; a restart creates them again
//   BindFrontend            binds services of the menus
//   BindSong                binds services of one play of a song
//   RegisterTypes           registers components, values and assets, so that templates can use them
//   DefineSessionScreens    defines screens that can be opened in the menus and in a song
//   DefineFrontendScreens   defines screens of the menus
//   DefineSongScreens       defines screens of a song, including the results
//
// The installers and screen lists in game/startup, and RegisterGameComponents, call these functions. For the features
// in game/devtools, BindDevTools calls them.
namespace lumaro {

class ContextScreens;

}  // namespace lumaro
