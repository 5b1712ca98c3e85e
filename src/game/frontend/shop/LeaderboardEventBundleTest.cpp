#include "game/frontend/shop/LeaderboardEventBundleClientSystem.h"
#include "game/frontend/shop/ShopGameForTests.h"
#include "game/frontend/shop/dialogs/ShopItemDetailsDialog.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

namespace {

class LeaderboardEventBundle : public ShopTest {
 protected:
  template <class T> Ptr<T> Record() { return New<T>(Config().Root()); }
};

TEST_F(LeaderboardEventBundle, AnEventsBoxIsOfferedUntilItHasGivenTheSongThatWasWanted) {
  auto event = Record<liveopseventconfig::LiveOpsLeaderboardEventTemplate>();
  event->id = 4711;
  event->nameTxt = "Night race";
  event->set_endTime(Now() + TimeSpan::FromDays(7));
  event->playlistBundleGemCost = 30;
  event->segments.Add(Record<liveopseventconfig::LiveOpsLeaderboardEventSegement>());
  for (const char* song : {"tram", "comet", "ferry"}) {
    auto set = Record<liveopseventconfig::LiveOpsLeaderboardEventBeatmapSet>();
    set->set_beatmap(Beatmap(song));
    set->canBuy = true;
    event->segments[0].beatmaps.Add(set);
  }
  Ask<liveopseventconfig::LiveOpsEventConfig>().LiveOpsEvents.Add(event);
  // With this flag, the first box would be free.
  Ask<config::GameConfig>().LiveOpsLeaderboardEventSettings->set_ftureFirstFreeSongGivenFlag(nullptr);
  GiveGems(100);
  const int songs = Songs();
  Ask<LeaderboardEventBundleClientSystem>().ShowBox(event, Beatmap("comet"), {});
  Wait(2);
  Picture("event-box");
  for (int boxes = 0; boxes < 3 && !Ask<logic::UserBeatmaps>().IsOwned(Beatmap("comet")); ++boxes) {
    Tap("Buttons/Buy", 4);
    TakeGoods("Buttons/Buy");
  }
  EXPECT_TRUE(Ask<logic::UserBeatmaps>().IsOwned(Beatmap("comet")));
  EXPECT_EQ(Gems(), 100 - 30 * (Songs() - songs));
  EXPECT_FALSE(Shown<ShopItemDetailsDialog>());
  EXPECT_FALSE(Ask<LeaderboardEventBundleClientSystem>().IntendedBeatmap());
}

}  // namespace

}  // namespace lumaro
