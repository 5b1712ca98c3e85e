#pragma once
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/ScriptedFinger.h"
#include "game/robot/GameForTests.h"

namespace lumaro {

// Starts the complete game. The tests can play songs from the home screen, and let its popups open.
class HomeGameTest : public GameTest {
 protected:
  std::string Chosen() { return Ask<PlaySongScreenModel>().CurrentBeatmapTemplate()->idLabel; }
  void PlayPerfectly(std::string_view button = "Page/Play") {
    Tap(button);
    PlayTheSong();
    ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }));
    Wait(3);
  }
  void ShowWhatWaits() {
    auto& popups = Ask<PostTransitionPopups>();
    popups.ShowPostTransitionPopupsIfNotAlready();
    Wait(1);
  }
};

}  // namespace lumaro
