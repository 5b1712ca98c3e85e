#pragma once

namespace lumaro {

// The part of the menus that the player is in.
enum class MainMenuState { PlaySong, Social, Shop, Events, League, FtueOpener, Customisations };

// Fired on the event bus when the player goes to another part of the menus.
struct MainMenuControllerStateChangedEvent {
  MainMenuState State;
};

}  // namespace lumaro
