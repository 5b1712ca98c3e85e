#pragma once
#include "game/audio/NoxAudio.h"
#include "game/frontend/results/LumaroRhythmGameFlowListener.h"
#include "game/frontend/results/RhythmGameContinueScreen.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/rhythmgame/scoring/GameScoring.h"
#include "game/robot/GameForTests.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

// Starts and leaves songs in the complete game.
class WholePlayTest : public GameTest {
 protected:
  using State = GameController::StateType;

  static GameController* Game() {
    const Ref<DiSceneContext>& scene = *DiSceneContext::Current;
    return scene && scene->Container() ? scene->Container()->Resolve<GameController>() : nullptr;
  }
  bool Reaches(State state, float patience = 30) {
    return Until([state] { return Game() && Game()->CurrentState() == state; }, patience);
  }
  void StartSong() {
    Tap("Page/Play");
    ASSERT_TRUE(Reaches(State::Playing));
    finger = (*DiSceneContext::Current)->Container()->Create<ScriptedFinger>();
  }
  void PlayUntilStreak(int streak) {
    finger->PlaySong({});
    ASSERT_TRUE(Until([&] { return Ask<GameScoring>().MaxScoringStreak() >= streak; }));
    finger->Forget();
    Wait(0.2f);
  }
  void SkipToResults() {
    Game()->SkipToEndOfSong();
    ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }));
    Wait(6);
  }
  void LeavePausedSong() {  // past its results
    Tap("Buttons/Quit");
    Tap("Buttons/Yes");
    ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }));
    Wait(6);
    Tap("Button_Continue", 2);
  }
  bool IsMusicPlaying() {  // false while it is paused
    float isPlaying = 0;
    const noxaudio::SoundRtpc& parameter = *Ask<config::GameConfig>().Audio->IsMusicPlayingRtpc;
    Ask<NoxAudio>().QueryRTPC(parameter.rtpcId, audio::Scope::Global, isPlaying);
    return isPlaying > 0;
  }
  const GameResultPlayerData& Result() {
    return *As<LumaroRhythmGameFlowListener>(&Ask<IRhythmGameFlowListener>())->LastResult;
  }

  Ref<ScriptedFinger> finger;
};

}  // namespace lumaro
