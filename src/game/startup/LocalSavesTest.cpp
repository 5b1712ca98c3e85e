#include "game/startup/LocalSaves.h"

#include "core/storage/SafeFiles.h"
#include "game/robot/GameForTests.h"
#include "game/ui/popups/PopupScreen.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/seasons/UserSeasons.h"
#include "net/hub/GameClock.h"

namespace lumaro {

namespace {

using LocalSavesTest = GameTest;

// Each session continues with the state of the previous ones.
TEST_F(LocalSavesTest, TimeNeverRunsBackwardsAndGoesOnWhileTheGameIsClosed) {
  const DateTime saved = Ask<logic::VexorPlayerData>().LastSavedTime();
  Ask<LocalSaves>().SaveNow();
  const struct {
    const char* clock;
    double hoursShown, hoursInGame;  // since the save
  } sessions[] = {
      {"its battery was empty", -9600, 0}, {"the same clock, three hours later", -9597, 3},
      {"a week later", -9429, 24},         {"right again", 2, 2},
      {"a little behind", -1, 0},          {"far ahead", 9600, 9600}};
  for (const auto& session : sessions) {
    const DateTime start = Ask<LocalSaves>().OpenAndContinueAt(saved + TimeSpan::FromHours(session.hoursShown));
    EXPECT_EQ((start - saved).TotalSeconds(), session.hoursInGame * 3600) << session.clock;
  }
}

TEST_F(LocalSavesTest, OneStartBeforeAllSeasonsEndsNone) {
  Ask<logic::UserSeasons>().Data().premiumPassActive = true;
  Ask<LocalSaves>().SaveNow();
  const auto* season = Ask<logic::UserSeasons>().ActiveSeason();
  ASSERT_TRUE(season);
  *LocalSaves::KeepsDate = false;
  Ask<GameClock>().Add(TimeSpan::FromDays(-9000));
  Restart();
  EXPECT_EQ(Ask<logic::UserSeasons>().ActiveSeason()->id, season->id);
  EXPECT_TRUE(Ask<logic::UserSeasons>().PremiumPassActive());
}

// The same happens on a full disk, and on a drive that was removed for a moment.
TEST_F(LocalSavesTest, WhatCouldNotBeSavedIsThereAfterTheRestart) {
  const auto gems = [this] { return Ask<logic::UserCurrencies>().ActualHardCurrencyAmount(); };
  const std::string folder = Application::PersistentDataPath();
  int owned = gems();
  for (const int won : {0, 50}) {
    std::filesystem::rename(folder, folder + ".away");
    if (won > 0)
      Cheat(vantor::commands::CheatType::Currency, Ask<config::GameConfig>().CommonCurrencies->HardCurrency()->id, won);
    owned += won;
    Ask<Signal<RestartEvent>>().Dispatch({});
    ASSERT_TRUE(Until([this] { return Shown<ErrorPopupScreen>() != nullptr; }));
    Wait(1);
    Picture("cannot-save");
    EXPECT_NE(Read(*Shown<ErrorPopupScreen>()->Owner()).find("can’t save on this device"), std::string::npos);
    std::filesystem::rename(folder + ".away", folder);
    Tap("A", 0);
    ComeHomeAgain();
    EXPECT_EQ(gems(), owned);
  }
  SafeFiles::Flush();
  Restart();
  EXPECT_EQ(gems(), owned);
}

}  // namespace

}  // namespace lumaro
