#pragma once
#include "game/rhythmgame/scoring/RhythmGameResult.h"

namespace lumaro {

// Where a song hands control back: to whoever records, grades and shows how it went.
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
};

}  // namespace lumaro
