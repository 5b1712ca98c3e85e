#pragma once
#include "game/rhythmgame/scoring/RhythmGameResult.h"

namespace lumaro {

// Records the result of a song and shows it to the player. The GameController calls it at the important points of a
// song.
class IRhythmGameFlowListener {
 public:
  virtual ~IRhythmGameFlowListener() = default;
  virtual void HandleGameIntro() = 0;
  virtual void HandleGameStart() = 0;
  // To play the song again, the listener calls onRetry. Its argument closes the results behind the loading screen.
  virtual void HandleGameOver(Ref<RhythmGameResult> results, Callback<Func<Task<>>> onRetry, Callback<> onEnd) = 0;
  // Calls one of the two callbacks.
  virtual void ShowGameFailed(Callback<> onResumeGame, Callback<> onEndGame, int numStars) = 0;
  virtual void QuitGameImmediately() = 0;

  virtual bool CanRestart() const { return true; }  // from the pause screen; false: the game's rules do not allow it
  // Called before each further attempt. If the player has not finished the last one, it ends without a result.
  virtual void AbandonAttempt() {}
};

}  // namespace lumaro
