#pragma once
#include "game/frontend/playsong/PlaySongScreenModel.h"
#include "game/frontend/playsong/PostTransitionPopups.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/ScriptedFinger.h"
#include "game/robot/GameForTests.h"

namespace lumaro {

// Starts the complete game. The tests can play songs from the home screen, and let its popups open.
class HomeGameTest : public GameTest {
 protected:
  std::string Chosen() { return Ask<PlaySongScreenModel>().CurrentBeatmapTemplate()->idLabel; }
  static bool SongIsPlaying() {
    const auto game =
        *DiSceneContext::Current ? (*DiSceneContext::Current)->Container()->Resolve<GameController>() : nullptr;
    return game && game->CurrentState() == GameController::StateType::Playing;
  }
  void PlayPerfectly(std::string_view button = "Page/Play") {
    Tap(button);
    ASSERT_TRUE(Until([] { return SongIsPlaying(); }));
    const Ref<ScriptedFinger> finger = (*DiSceneContext::Current)->Container()->Create<ScriptedFinger>();
    finger->PlaySong({});
    ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }, 200));
    finger->Forget();
    Wait(3);
  }
  void ShowWhatWaits() {
    Ask<PostTransitionPopups>().ShowPostTransitionPopupsIfNotAlready();
    Wait(1);
  }
};

}  // namespace lumaro
