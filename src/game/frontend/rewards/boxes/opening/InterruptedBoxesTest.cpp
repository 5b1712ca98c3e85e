#include "game/app/lifecycle/RestartEvent.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/rewards/boxes/BoxesGameForTests.h"
#include "game/ui/input/InteractionLocker.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "model/config/gameplay.h"

namespace lumaro {

namespace {

struct Interruption {
  const char* name;
  const char* box;
  const char* lastTap;  // the last tap before the session ends; null: the session ends while the box is falling
  const char* tapsAfterwards;
  bool hasTwoCharts = false;
  bool hasChoice = true;  // between cards
};
class InterruptedBoxes : public BoxesTest, public testing::WithParamInterface<Interruption> {
 protected:
  void RestartTheSession() {
    Ask<Signal<RestartEvent>>().Dispatch({});
    ASSERT_TRUE(Until([this] { return !Shown<PlaySongScreen>(); }));
    ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>(); }));
  }
};

TEST_P(InterruptedBoxes, GiveTheirSongOnceAndLeaveTheHomeScreenFree) {
  const Interruption& interruption = GetParam();
  Content().DeluxeModeSettings->FeatureUnlocksAt = nullptr;  // deluxe charts are open from the start
  Ask<logic::DeluxeBeatmaps>().Cmd_NewVenueUnlocked();
  if (interruption.hasTwoCharts) {
    Own("comet");
    Reach("comet", /*gradeRank=*/5);
  }
  const int songs = SongsOwned();
  Reach("kites", /*gradeRank=*/5);
  LetCardsFillACase(5);
  for (config::CardPickerTemplate& picker : Content().CardPickers) picker.cardsMin = picker.cardsMax = 5;
  Row(Content().CardPickers, interruption.hasChoice ? "few" : "choice")->pickWeight = 0;
  PutIntoSlot(0, interruption.box);
  StartSlot(0);
  PassMinutes(3);
  TapSlot(0);
  if (interruption.lastTap) {
    ASSERT_TRUE(Until([&] { return CanTap(interruption.lastTap); }));
    Wait(1);
    if (interruption.hasTwoCharts) Tap("Fan/Song");
    Tap(interruption.lastTap, 0.8f);
  }

  RestartTheSession();
  EXPECT_EQ(GoThroughWhatIsShown(), interruption.tapsAfterwards);
  EXPECT_EQ(SongsOwned(), songs + 1);
  EXPECT_EQ(Slot(0), Filled(0));
  EXPECT_TRUE(Until([this] { return !Ask<InteractionLocker>().Locked(); }, 2)) << "once home has presented the song";
}

const Interruption kInterruptions[] = {
    {"Song", "song", nullptr, "Page/Continue"},
    {"CardsThatFillACase", "cards", nullptr, "Page/Continue", /*hasTwoCharts=*/false, /*hasChoice=*/false},
    {"BeforeCardsAreChosen", "cards", nullptr, "Options/Option, Page/Continue"},
    {"AfterCardsAreChosen", "cards", "Options/Option", "Page/Continue"},
    {"BeforeAChartIsChosen", "deluxe", nullptr, "Fan/Song, Songs/Keep, Page/Continue", /*hasTwoCharts=*/true},
    {"TheOnlyChart", "deluxe", nullptr, "Page/Continue"},
    {"AfterAChartIsChosen", "deluxe", "Songs/Keep", "", /*hasTwoCharts=*/true}};
INSTANTIATE_TEST_SUITE_P(, InterruptedBoxes, testing::ValuesIn(kInterruptions), [](const auto& each) {
  return each.param.name;
});

}  // namespace

}  // namespace lumaro
