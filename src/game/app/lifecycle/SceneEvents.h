#pragma once
#include <optional>

#include "game/app/events/MainMenuState.h"
#include "logic/song/GameSetup.h"

namespace lumaro {

// Into the front end: at the start of a session, and from every song.
struct GotoMainMenu_Event {
  std::optional<MainMenuState> StartingState{};
  bool ComingFromSong = false;
  bool IsSessionStartEvent = false;
};

enum class eGotoRhythmGameType { MainMenuToGame, SwitchSongToSong };

// Into a song.
struct GotoRhythmGame_Event {
  Ref<logic::GameSetup> GameSetup;
  eGotoRhythmGameType GotoRhythmGameType = eGotoRhythmGameType::MainMenuToGame;
  bool ShouldTriggerAudioStateLoading() const { return GotoRhythmGameType != eGotoRhythmGameType::SwitchSongToSong; }
};

struct ExitingGameEvent {};           // the player is on the way to the menus: what belongs to a song closes
struct ContinueWithSession_Event {};  // the session stands: bring the player in
struct StartupSession_Event {};       // begins a session, at the start and after each restart

}  // namespace lumaro
