#include "engine/assets/ObjectTemplate.h"
#include "game/frontend/home/HardGateStatusElement.h"
#include "game/frontend/home/HomeGameForTests.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/services/comms/CommsBootstrap.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/GradeLight.h"
#include "logic/features/FeatureFlags.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/config/boxes.h"
#include "model/config/shop.h"

namespace lumaro {

namespace {

class HomeTest : public HomeGameTest {
 protected:
  float Grade() { return FindAll("Song/Best/Grade").at(0)->GetComponent<GradeLight>()->Grade(); }
};

TEST_F(HomeTest, ASongsStarsLightItsGradeAndNothingStaysUnseen) {
  config::GameConfig& content = Ask<config::GameConfig>();
  content.FeatureFlags->ShufflePlayResultsFlowPlayNextEnabled_id = content.FeatureFlags->ShufflePlayEnabled_id;
  PlayPerfectly();
  Picture("play-next");
  const std::string offered = Read("Songs/A");
  Tap("Another");
  EXPECT_NE(Read("Songs/B"), offered);
  Tap("Button_Continue", 2);
  Tap("Home", 0);

  ASSERT_TRUE(Until([] { return !FindAll("Song/Best/Grade").empty(); }));
  EXPECT_EQ(Grade(), 0) << "as it was before the play";
  EXPECT_TRUE(Until([this] { return Grade() == 3; }));
  Picture("stars");
  ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }, 6))
      << "it must not hold the player for long";
  EXPECT_EQ(Grade(), 5);
  EXPECT_EQ(Read("Player/Texts/Stars"), "5");
  EXPECT_EQ(Chosen(), "kites");
  for (auto* step : Ask<logic::UserTransactions>().GetUnseenSteps<logic::CurrencyTransactionStep>())
    ADD_FAILURE() << step->Currency()->idLabel;
  for (const auto* counter : FindComponents<CurrencyTotalizerElement>())
    EXPECT_EQ(counter->Value(), Ask<logic::UserCurrencies>().GetActualValue(counter->Currency()))
        << counter->Currency()->idLabel;

  Tap("Tabs/Events", 2);
  Tap("Tabs/Play", 2);
  EXPECT_EQ(Read("Song/Best").substr(0, 12), "Sun, perfect") << "not only right after the song";
}

TEST_F(HomeTest, AChangeOfTheSongShowsNoGradeBetweenThoseOfBoth) {
  for (const char* song : {"moths", "volcano"}) Reach(song, 5);
  std::set<float> drawings;
  Tap("Best/Next", 0);
  for (int frame = 0; frame < 120; ++frame) {
    drawings.insert(std::ceil(Grade()));
    Wait(1 / 60.0f);
  }
  EXPECT_EQ(drawings, (std::set<float>{0, 5}));
}

TEST_F(HomeTest, ASongWonElsewhereIsTheOneAtHomeAfterwards) {
  Own("postcard");
  Tap("Tabs/Events");
  Ask<PlaySongScreenController>().TriggerPlaySongScreenCollectedAnimation(Beatmap("postcard"));
  Wait(1);
  EXPECT_EQ(Chosen(), "kites");
  Ask<PlaySongScreenController>().RefreshLeaderboardRank(/*forceRefresh=*/true);
  Tap("Tabs/Play", 2);
  EXPECT_EQ(Chosen(), "postcard");
  Picture("long-title");

  for (const char* song : {"heron", "tram"}) {
    Own(song);
    Ask<PlaySongScreenController>().TriggerPlaySongScreenCollectedAnimation(Beatmap(song));
    EXPECT_TRUE(Until([] { return Read("Box/Won") == "New song"; }, 1)) << song;
    Wait(1);
    EXPECT_EQ(Chosen(), song);
  }
}

// The shipped template only shows a pass and full box slots.
TEST_F(HomeTest, ATemplateCanShowWhetherTheBoxSlotsMayStopPlay) {
  std::vector<TemplateProblem> problems;
  const Ref<SceneObject> prefab = ObjectTemplate::Read(
      R"({"use": "Managed/song/HardGateStatus", "set": {"HardGateStatusElement": {"state": "@."}}, "components": [
        {"type": "FlowMultiToggle", "fields": {"states": [{"name": "passActive"}, {"name": "passInactive"},
          {"name": "hardGated"}, {"name": "softgate"}, {"name": "noPassNoGates"}, {"name": "notHardGatable"}]}}]})",
      "gate", problems);
  ASSERT_TRUE(problems.empty()) << problems[0].message;
  const auto* made = Ask<EngineFactory>().InstantiateFromPrefab(prefab, FindAll("Page/Journey").at(0)->Transform());
  const auto states = [made] {
    made->GetComponent<HardGateStatusElement>()->TransitionIn();
    const auto* toggle = made->GetComponent<FlowMultiToggle>();
    std::string on;
    for (int i = 0; i < toggle->StateCount(); ++i)
      if (toggle->GetStateActive(i)) on += toggle->GetState(i)->name + " ";
    return on;
  };
  config::GameConfig& content = Ask<config::GameConfig>();
  content.Config->HardGateEnabled = false;
  EXPECT_EQ(states(), "passInactive notHardGatable ");
  content.Config->HardGateEnabled = true;
  EXPECT_EQ(states(), "passInactive noPassNoGates ");
  for (int slot : {0, 1, 2})
    Cheat(vantor::commands::CheatType::ForceGachaBox, slot, int(content.GachaBoxTemplates[1].id));
  EXPECT_EQ(states(), "passInactive hardGated ");
  Cheat(vantor::commands::CheatType::AddHardGatePassTime, 0, 5);
  EXPECT_EQ(states(), "passActive ");
}

TEST_F(HomeTest, ANewVersionIsMentionedOnce) {
  Ask<CommsBootstrap>().OnOptionalUpgrade(nullptr);
  ShowWhatWaits();
  Picture("new-version");
  EXPECT_TRUE(Ask<PostTransitionPopups>().IsShowingPostTransitionPopup());
  Tap("A");
  ShowWhatWaits();
  EXPECT_FALSE(Ask<PostTransitionPopups>().IsShowingPostTransitionPopup());
}

}  // namespace

}  // namespace lumaro
