#pragma once
#include "core/injection/DiContainer.h"
#include "model/config.fwd.h"

// A feature is a folder's list of what it adds to the game: a struct `<Name>Feature` with static functions of the
// following names. It declares only those that it needs.
//
//   BindBootstrap           services that exist before the configuration is read, until the process ends
//   BindApp                 services that need the configuration, until the process ends
//   BindSession             services of one login; a restart makes them anew
//   BindFrontend            services of the menus
//   BindSong                services of one play of a song
//   RegisterTypes           components, values and assets that templates may name
//   DefineSessionScreens    screens that can be opened anywhere
//   DefineFrontendScreens   screens of the menus
//   DefineSongScreens       screens over a song and after it
//
// The installers and screen tables in game/startup, and RegisterGameComponents, call these functions. The
// features in game/devtools are bound by BindDevTools.
namespace lumaro {

class ContextScreens;

}  // namespace lumaro
