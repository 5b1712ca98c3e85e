// Short walks with the sanitizers. tools/walk and tools/tap-all run all walks, in the Release build.
#include "net/testing/LocalServerProcess.h"

namespace lumaro {

namespace {

class CarelessWalk : public testing::Test {
 protected:
  CarelessWalk() {
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    unsetenv("SDL_VIDEODRIVER");  // with a display, the players also draw, which takes longer than all the rest
  }
  ~CarelessWalk() override { std::filesystem::remove_all(folder); }

  void ExpectClean(const std::string& options) const {
    net::Program game(Concat("play --date 2026-12-26 --data ", folder, "/player ", options), folder + "/log");
    EXPECT_EQ(game.Wait(), 0) << game.Output();
  }

  const std::string folder = Concat(testing::TempDir(), "/walk-", getpid());
};

TEST_F(CarelessWalk, OfANewPlayerMeetsNoFault) { ExpectClean("--walk 100 --seed 1"); }

TEST_F(CarelessWalk, OfARichPlayerMeetsNoFaultAndCanBeDrawn) {
  setenv("SDL_VIDEODRIVER", "offscreen", /*replace=*/1);
  // Pictures of the usual size would take most of the time.
  ExpectClean("--walk 100 --seed 6 --skip-tutorials --developer --size 90x160");
}

TEST_F(CarelessWalk, OfAPlayerWhoFailsSongsMeetsNoFault) { ExpectClean("--walk 100 --seed 30 --skip-tutorials"); }

TEST_F(CarelessWalk, OfAPlayerWithAServerLeavesTheSameProfileThere) {
  net::LocalServerProcess server(folder, "--date 2026-12-26 --developer");
  ExpectClean(Concat(
      "--walk 100 --seed 4 --skip-tutorials --endpoint ", server.Address(), " --controls ", server.WebAddress()));
  EXPECT_EQ(server.Stop(), 0) << server.Output();
}

TEST_F(CarelessWalk, EveryControlOfASongLeadsHomeAgain) { ExpectClean("--tap-all Song"); }

}  // namespace

}  // namespace lumaro
