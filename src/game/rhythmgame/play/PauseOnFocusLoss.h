#pragma once
#include "core/time/Clock.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class SongBreaks;

// Pauses the song when the window loses the focus, and after the machine has slept. If that happens during the
// intro or while the song is rewound, the song pauses when it starts. Songs that are being edited or that play
// automatically are not paused.
class PauseOnFocusLoss final : public Object {
 public:
  void OnInjected() override;

 private:
  void CheckFocus();
  bool HasSlept();
  bool IsPlayedByAPerson() const;

  Inject<logic::GameSetup> gameSetup;
  Inject<GameController> gameController;
  Inject<SongBreaks> songBreaks;
  const Ref<IClock> clock = New<DeviceClock>();  // goes on while the machine sleeps
  DateTime lastFrame = clock->Now();
};

}  // namespace lumaro
