#include "game/robot/Waits.h"

#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/rhythmgame/play/GameController.h"

namespace lumaro {

GameController* SongUnderWay() {
  const Ref<DiSceneContext>& scene = *DiSceneContext::Current;
  return scene && scene->Container() ? scene->Container()->Resolve<GameController>() : nullptr;
}

Task<Ref<GameController>> WaitForSong(bool isPlaying) {
  using State = GameController::StateType;
  for (float waited = 0; waited < kPatience; waited += FrameClock::Current().DeltaTime()) {
    co_await NextFrame();
    const Ref<GameController> game = SongUnderWay();
    if (!game) continue;
    const State state = game->CurrentState();
    if (isPlaying ? state == State::Playing : state == State::TutorialPopups || state == State::SongIntro)
      co_return game;
  }
  throw Error("the song does not start");
}

}  // namespace lumaro
