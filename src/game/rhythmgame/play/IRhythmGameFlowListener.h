#pragma once
#include "game/rhythmgame/scoring/RhythmGameResult.h"

namespace lumaro {

// Records, grades and shows a play. The GameController calls it at each turning point of a song.
class IRhythmGameFlowListener {
 public:
  virtual ~IRhythmGameFlowListener() = default;
  virtual void HandleGameIntro() = 0;
  virtual void HandleGameStart() = 0;
  // To play again: call onAboutToRetry, then run onRetry to its end.
  virtual void HandleGameOver(Ref<RhythmGameResult> results, Func<Task<>> onRetry, Callback<> onEnd,
                              Callback<> onAboutToRetry) = 0;
  virtual void ShowGameFailed(Callback<> onResumeGame, Callback<> onEndGame, int numStars) = 0;  // calls one of the two
  virtual void QuitGameImmediately() = 0;

  // A restart from the pause page ends the running attempt without results, and then starts a new one.
  virtual bool CanRestart() const { return true; }  // false: the rules would refuse the new attempt
  virtual void AbandonAttempt() {}
};

}  // namespace lumaro
