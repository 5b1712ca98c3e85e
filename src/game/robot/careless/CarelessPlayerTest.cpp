// Short offline walks with the sanitizers. tools/walk runs long walks and walks with a server, in the Release build.
#include "net/testing/LocalServerProcess.h"

namespace lumaro {

namespace {

class CarelessWalk : public testing::Test {
 protected:
  CarelessWalk() {
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
  }
  ~CarelessWalk() override { std::filesystem::remove_all(folder); }

  void ExpectClean(const std::string& options) const {
    net::Program game(
        Concat("play --walk 100 --date 2026-12-26 --data ", folder, "/player ", options), folder + "/log");
    EXPECT_EQ(game.Wait(), 0) << game.Output();
  }

  const std::string folder = Concat(testing::TempDir(), "/walk-", getpid());
};

TEST_F(CarelessWalk, OfANewPlayerMeetsNoFault) { ExpectClean("--seed 1"); }

TEST_F(CarelessWalk, OfARichPlayerMeetsNoFault) { ExpectClean("--seed 6 --skip-tutorials --developer"); }

TEST_F(CarelessWalk, OfAPlayerWhoFailsSongsMeetsNoFault) { ExpectClean("--seed 30 --skip-tutorials"); }

}  // namespace

}  // namespace lumaro
