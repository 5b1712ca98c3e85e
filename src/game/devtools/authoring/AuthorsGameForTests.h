#pragma once
#include "game/devtools/authoring/songlist/BeatmapSongListScreen.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/robot/GameForTests.h"

namespace lumaro {

// Starts the game as an author of beatmaps does. The test begins at the song list. The game waits for a workstation at
// any free port.
class AuthoringTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    ReachSongList();
  }
  virtual std::string StartupType() const { return "Beatmapping"; }
  std::vector<std::string> Options() const override {
    std::vector<std::string> words = GameTest::Options();
    for (const std::string& word :
         {std::string("--skip-intro"), std::string("--start"), StartupType(), std::string("--workstation"),
          std::string("127.0.0.1:0")})
      words.push_back(word);
    return words;
  }
  // Keeps SetUp from waiting for the home screen, which this game does not show.
  bool MeetsIntro() const override { return true; }
  bool IsDeveloper() const override { return false; }

  void ReachSongList() {
    ASSERT_TRUE(Until([this] { return Shown<BeatmapSongListScreen>() != nullptr; }, 60));
    Wait(2);
  }
  static GameController* Song() {  // null in the menus
    const Ref<DiSceneContext>& context = *DiSceneContext::Current;
    return context ? context->Container()->Resolve<GameController>() : nullptr;
  }
  static bool IsPlaying() { return Song() && Song()->CurrentState() == GameController::StateType::Playing; }
};

}  // namespace lumaro
