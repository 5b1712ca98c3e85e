#include "game/frontend/home/HomeGameForTests.h"
#include "game/frontend/home/deluxe/DifficultyScoringExplainedDialog.h"
#include "game/frontend/home/deluxe/HowToGetDeluxeBeatmapsDialog.h"
#include "game/frontend/home/deluxe/PlaySongScreenSongTypeSelect.h"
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
  PressBack();
  Tap("Continue");
  EXPECT_EQ(Read("Filters/Filter"), "Deluxe to earn");
}

}  // namespace

}  // namespace lumaro
