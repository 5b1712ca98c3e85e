#include "game/robot/Waits.h"

#include "game/rhythmgame/play/GameController.h"
#include "game/robot/careless/Surroundings.h"

namespace lumaro {

Task<Ref<GameController>> WaitForSong(bool isPlaying) {
  using State = GameController::StateType;
  for (float waited = 0; waited < kPatience; waited += FrameClock::Current().DeltaTime()) {
    co_await NextFrame();
    const Ref<GameController> game = Surroundings::Song();
    if (!game) continue;
    const State state = game->CurrentState();
    if (isPlaying ? state == State::Playing : state == State::TutorialPopups || state == State::SongIntro)
      co_return game;
  }
  throw Error("the song does not start");
}

}  // namespace lumaro
