#pragma once
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class SongBreaks;

// Pauses the song when the window loses the focus. During the intro, it waits until the song starts. It does nothing in
// songs that are being edited or that play automatically.
class PauseOnFocusLoss final : public Object {
 public:
  void OnInjected() override;

 private:
  void CheckFocus();
  bool IsPlayedByAPerson() const;

  Inject<logic::GameSetup> gameSetup;
  Inject<GameController> gameController;
  Inject<SongBreaks> songBreaks;
};

}  // namespace lumaro
