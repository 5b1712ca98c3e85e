#pragma once
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class SongBreaks;

// Opens the pause page when the window loses the focus. After a loss during the intro it does so as the song starts.
// Songs that are being authored, and songs that play themselves, go on.
class PauseOnFocusLoss final : public Object, public IDiDestroyedHandler {
 public:
  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  void CheckFocus();
  bool IsPlayedByAPerson() const;

  Inject<logic::GameSetup> gameSetup;
  Inject<GameController> gameController;
  Inject<SongBreaks> songBreaks;
};

}  // namespace lumaro
