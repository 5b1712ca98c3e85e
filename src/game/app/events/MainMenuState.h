#pragma once

namespace lumaro {

// The flow of the front end that the player is in.
enum class MainMenuState { PlaySong, Social, Shop, Events, League, FtueOpener, Customisations };

// Fired on the event bus when a flow of the front end begins.
struct MainMenuControllerStateChangedEvent {
  MainMenuState State;
};

}  // namespace lumaro
