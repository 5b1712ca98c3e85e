#include "engine/scene/RectTransform.h"
#include "game/frontend/home/HomeGameForTests.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/home/deluxe/DeluxeUnlockedStandaloneDialog.h"
#include "game/frontend/home/deluxe/DifficultyScoringExplainedDialog.h"
#include "game/frontend/home/deluxe/HowToGetDeluxeBeatmapsDialog.h"
#include "game/frontend/home/deluxe/PlaySongScreenSongTypeSelect.h"
#include "game/text/SwayText.h"
#include "game/ui/screens/ScreenManager.h"

namespace lumaro {

namespace {

using Deluxe = HomeGameTest;

TEST_F(Deluxe, OnlyAnOwnedDeluxeChartCanBeChosen) {
  EXPECT_TRUE(FindAll("Box/Deluxe").empty());
  Tap("Page/Box");
  Picture("type-locked");
  Tap("Content/Deluxe");
  EXPECT_EQ(Chosen(), "kites");
  PressBack();
  Own("kites_pro");
  Tap("Chart/Choose");
  Tap("Content/Deluxe");
  EXPECT_EQ(Chosen(), "kites_pro");
  EXPECT_FALSE(Shown<PlaySongScreenSongTypeSelect>()) << "it closes by itself";
  Picture("deluxe");
  EXPECT_EQ(FindAll("Box/Deluxe").size(), 1u) << "the background says so";

  Own("rooftop_pro");
  Ask<PlaySongScreenController>().SetSong(Beatmap("rooftop_pro"), SongSelectSourceType::SongCollection);
  Wait(1);
  const SceneObject& difficulty = *FindAll("Chart/Difficulty/Name").at(0);
  const float width = difficulty.GetComponent<RectTransform>()->Rect().width;
  EXPECT_GE(width, difficulty.GetComponent<SwayText>()->PreferredSize().x) << "it shrinks beside a long name";
}

TEST_F(Deluxe, WhoLacksADeluxeChartIsLedToTheSongsThatGiveOne) {
  Ask<ScreenManager>().RequestDialog<DifficultyScoringExplainedDialog>();
  Wait(1);
  Picture("difficulties");
  Tap("Continue");
  Ask<ScreenManager>().RequestDialog<HowToGetDeluxeBeatmapsDialog>();
  Wait(1);
  Picture("how-to-deluxe");
  Tap("Others/Info");
  Picture("about-deluxe");
  EXPECT_NE(Read("DeluxeUnlockedStandaloneDialog").find("The same music with more notes"), std::string::npos);
  Wait(6);
  EXPECT_TRUE(Shown<DeluxeUnlockedStandaloneDialog>()) << "there is time to read";
  ASSERT_TRUE(Until([this] { return !Shown<DeluxeUnlockedStandaloneDialog>(); }, 5)) << "it closes by itself";
  Ask<ScreenManager>().RequestDialog<DeluxeUnlockedStandaloneDialog>();
  Wait(2);
  Picture("first-deluxe");
  Finger::Touch(TouchPhase::Began, {});
  Wait(0.1f);
  Finger::Touch(TouchPhase::Ended, {});
  Wait(1);
  Tap("Continue");
  EXPECT_EQ(Read("Filters/Filter"), "Deluxe to earn");
}

}  // namespace

}  // namespace lumaro
