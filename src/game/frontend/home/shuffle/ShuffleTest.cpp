#include <set>

#include "game/frontend/home/shuffle/ShufflePlayController.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/robot/GameForTests.h"
#include "logic/liveevents/commands/LiveOpsEventCommands.h"
#include "model/vantor.model/songs.h"

namespace lumaro {

class ShuffleTest : public GameTest {
 protected:
  std::string Chosen() { return Ask<PlaySongScreenModel>().CurrentBeatmapTemplate()->idLabel; }
  std::string SwipeTo(int side) {  // 1: to the next song; -1: to the previous one
    Swipe(*FindAll("Page/Box").at(0), {static_cast<float>(-200 * side), 0});
    return Chosen();
  }
  std::string Coming() {
    std::string labels;
    for (const auto& song : Ask<ShufflePlayModel>().UpcomingBeatmaps)
      labels += (labels.empty() ? "" : " ") + song->template_()->idLabel;
    return labels;
  }
  // Returns the next songs if this picker is the only one, and all songs count as not seen.
  std::string OfferedBy(std::string_view pickerLabel) {
    config::GameConfig& content = Ask<config::GameConfig>();
    for (const auto& picker : content.ShufflePlayBeatmapPickers)
      if (picker.idLabel == pickerLabel) content.ShufflePlaySettings->BeatmapPickers_id = {picker.id};
    Ask<ShufflePlayModel>().RecentlySeenBeatmaps.clear();
    Ask<ShufflePlayController>().ForceRefreshUpcomingBeatmaps();
    return Coming();
  }
};

TEST_F(ShuffleTest, BackAndForthMeetsTheSameSongsAndNoneIsLeftOut) {
  EXPECT_EQ(SwipeTo(-1), "kites") << "nothing was before";
  const std::string second = SwipeTo(1), third = SwipeTo(1);
  EXPECT_EQ((std::set<std::string>{"kites", second, third}.size()), 3u);
  EXPECT_EQ(SwipeTo(-1), second);
  EXPECT_EQ(SwipeTo(-1), "kites");
  EXPECT_EQ(SwipeTo(1), second);
  EXPECT_EQ(Ask<ShufflePlayModel>().AnalyticsShuffleForwardCount, 3);
  EXPECT_EQ(Ask<ShufflePlayModel>().AnalyticsShuffleBackwardCount, 2);
  for (int i = 0; i < 6; ++i) {
    const std::string before = Chosen();
    EXPECT_NE(SwipeTo(1), before) << "the way never ends";
  }
}

TEST_F(ShuffleTest, OfThePressesDuringAStepOnlyTheLastCounts) {
  Tap("Best/Next", /*thenWait=*/0);
  Tap("Best/Next", /*thenWait=*/0);
  Tap("Best/Next");
  EXPECT_EQ(Ask<ShufflePlayModel>().AnalyticsShuffleForwardCount, 2);
  EXPECT_EQ(Ask<ShufflePlayModel>().CurrentBeatmap->template_()->idLabel, Chosen());
}

TEST_F(ShuffleTest, EventsThatStartOneAfterAnotherLeaveANextSong) {
  for (int i = 0; i < 3; ++i) {
    Ask<Signal<logic::EventStartedEvent>>().Dispatch({});
    EXPECT_NE(Coming(), "") << "after event " << i;
  }
  EXPECT_NE(SwipeTo(1), "kites");
}

TEST_F(ShuffleTest, EachKindOffersItsOwnSongs) {
  Reach("kites", 5);
  Reach("moths", 5);
  EXPECT_EQ(OfferedBy("unplayed"), "volcano");
  EXPECT_EQ(OfferedBy("liked"), "");
  EXPECT_EQ(OfferedBy("dared"), "");
  Reach("volcano", 5);
  Own("ferry");
  Reach("ferry", 1);
  EXPECT_EQ(OfferedBy("weak"), "ferry") << "below the player's average on songs that are as hard";
}

TEST_F(ShuffleTest, ASongThatWasTakenAwayLeavesTheWay) {
  Cheat(vantor::commands::CheatType::LockSong, Beatmap("moths")->id);
  Ask<ShufflePlayController>().Sanitise();
  EXPECT_EQ(Coming(), "volcano");
}

}  // namespace lumaro
