#pragma once
#include <optional>

#include "game/app/events/MainMenuState.h"
#include "logic/song/GameSetup.h"

namespace lumaro {

// Opens the menus, at the start of a session and after each song.
struct GotoMainMenu_Event {
  std::optional<MainMenuState> StartingState{};
  bool ComingFromSong = false;
  bool IsSessionStartEvent = false;
};

enum class eGotoRhythmGameType { MainMenuToGame, SwitchSongToSong };

// Starts a song.
struct GotoRhythmGame_Event {
  Ref<logic::GameSetup> GameSetup;
  eGotoRhythmGameType GotoRhythmGameType = eGotoRhythmGameType::MainMenuToGame;
  Func<Task<>> CloseScreens{};  // called behind the loading screen; the menus close by themselves
};

// The game is changing to the menus, so everything that belongs to a song must close.
struct ExitingGameEvent {};
struct ContinueWithSession_Event {};  // the session's services are ready, and the menus can open
struct StartupSession_Event {};       // starts a session, when the app starts and after each restart

}  // namespace lumaro
