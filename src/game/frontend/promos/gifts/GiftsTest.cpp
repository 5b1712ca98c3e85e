#include "engine/app/PlatformServices.h"
#include "engine/app/ScriptedServices.h"
#include "game/frontend/rewards/RewardsGameForTests.h"
#include "game/robot/OnlineGameForTests.h"
#include "game/services/attribution/AppAttributionData.h"
#include "game/ui/popups/ToasterScreen.h"
#include "model/config/promos.h"
#include "model/liveopsdeeplinkrewardconfig.h"

namespace lumaro {

namespace {

class Gifts : public RewardsTest {
 protected:
  void FollowLink(std::string json, AppAttribututionEventSource source = AppAttribututionEventSource::AttributionData) {
    Ask<Signal<AppAttributionEvent>>().Dispatch({source, std::move(json)});
    Wait(1);
  }
};

TEST_F(Gifts, ALinkBringsItsGiftOnce) {
  FollowLink(R"({"reward": "hello", "is_first_launch": false})", AppAttribututionEventSource::ConversionData);
  EXPECT_EQ(Gems(), 0) << "what an install reports counts only at the first start";

  FollowLink(R"({"reward": "hello"})");
  Picture("gift");
  EXPECT_EQ(Read("Content/Money"), "25");
  Tap("Buttons/Claim", 4);
  EXPECT_EQ(Read("Money/Gems"), "25");
  Picture("gift-box");
  EXPECT_EQ(Read("Content/BoxName"), "Card box");
  Tap("Buttons/Claim");
  ASSERT_TRUE(Until([] { return CanTap("Page/Continue") || CanTap("Options/Option"); }));

  FollowLink(R"({"reward": "hello"})");
  EXPECT_EQ(Gems(), 25);
}

TEST_F(Gifts, ALinkWithAPageOpensItInTheBrowserAndTheGiftWaits) {
  auto opener = std::make_unique<ScriptedUrlOpener>();
  const auto& opened = opener->opened;
  PlatformServices::Current().urlOpener = std::move(opener);
  for (auto& gift : Ask<liveopsdeeplinkrewardconfig::LiveOpsDeeplinkRewardConfig>().LiveOpsDeeplinkRewards)
    gift.claimLinkPopupUrl = "https://example.com/hello";
  FollowLink(R"({"reward": "hello"})");
  ASSERT_TRUE(Until([&] { return !opened.empty(); }));
  EXPECT_EQ(opened, std::vector<std::string>{"https://example.com/hello"});
  TapWhenItComes("Buttons/Claim", 4);
  EXPECT_EQ(Gems(), 25);
}

TEST_F(Gifts, ALinkThatComesWhileThePlayerIsElsewhereWaitsAtHome) {
  Tap("Tabs/Shop");
  FollowLink(R"({"reward": "hello"})");
  Picture("gift-waits");
  EXPECT_EQ(Gems(), 0);
  Tap("Tabs/Play", 2);
  EXPECT_EQ(Gems(), 25);
  EXPECT_TRUE(CanTap("Buttons/Claim"));
}

TEST_F(Gifts, AGiftThatCannotBeOpenedYetWaitsAndThePlayerIsTold) {
  Tap("Tabs/Shop");
  FollowLink(R"({"reward": "hello"})");
  Wait(4);  // until the first toast has disappeared
  Content().DeeplinkRewardSettings->allowedGachaBoxes_id = {};
  auto song = Make<config::BeatmapRewardTemplate>();
  song->set_Beatmap(Beatmap("volcano_pro"));
  Ask<liveopsdeeplinkrewardconfig::LiveOpsDeeplinkRewardConfig>().LiveOpsDeeplinkRewards[0].rewards->Rewards.Add(song);
  Tap("Tabs/Play", 2);
  Picture("gift-refused");
  const auto isTold = [this](std::string_view words) {
    return Until([&] { return Shown<ToasterScreen>() && Read(*Shown<ToasterScreen>()->Owner()) == words; }, 10);
  };
  EXPECT_TRUE(isTold("A gift | Its box can’t be opened yet."));
  EXPECT_TRUE(isTold("A gift | Hush, Small Volcano isn’t available to you yet."));
  EXPECT_EQ(Gems(), 0);
}

using GiftsOnline = OnlineGameTest;

TEST_F(GiftsOnline, AGiftsOwnPageOpensAlsoWhileTheServerIsAway) {
  PlatformServices::Current().urlOpener = std::make_unique<ScriptedUrlOpener>();
  const auto& opened = As<ScriptedUrlOpener>(PlatformServices::Current().urlOpener.get())->opened;
  for (auto& gift : Ask<liveopsdeeplinkrewardconfig::LiveOpsDeeplinkRewardConfig>().LiveOpsDeeplinkRewards)
    gift.claimLinkPopupUrl = "https://example.com/hello";
  LoseServer();
  Ask<Signal<AppAttributionEvent>>().Dispatch({AppAttribututionEventSource::AttributionData, R"({"reward": "hello"})"});
  EXPECT_TRUE(Until([&] { return opened == std::vector<std::string>{"https://example.com/hello"}; }, 10));
  Wait(2);
  Picture("gift-after-its-page");
  EXPECT_TRUE(CanTap("Buttons/Claim"));
  FindServer();
}

}  // namespace

}  // namespace lumaro
