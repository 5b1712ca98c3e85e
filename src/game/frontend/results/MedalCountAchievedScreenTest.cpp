#include "game/frontend/results/MedalCountAchievedScreen.h"
#include "game/robot/GameForTests.h"
#include "game/ui/screens/ScreenManager.h"
#include "model/config/onboarding.h"

namespace lumaro {

namespace {

using MedalCountAchieved = GameTest;

TEST_F(MedalCountAchieved, AMilestoneShowsEachUnlockedFeatureAndClosesByItself) {
  const auto action = New<config::ShowFeatureUnlockedDialogAction>(Ask<config::GameConfig>().Root());
  for (bool* flag : {&action->unlockedRecordBox, &action->unlockedSocial, &action->unlockedLeaderboards,
                     &action->unlockedCollection, &action->unlockedShop, &action->unlockedMedalChase})
    *flag = true;
  Ref<MedalCountAchievedScreen> dialog;
  bool rewardsSeen = false;
  Ask<ScreenManager>().RequestScreen<MedalCountAchievedScreen>(
      {&Ask<ScreenManager>(), [&](MedalCountAchievedScreen* screen) {
         dialog = screen;
         screen->Setup(action.get(), {screen, [&] { rewardsSeen = true; }});
         screen->Enter();
       }});
  ASSERT_TRUE(Until([&] { return bool(dialog); }));
  Wait(7);
  Picture("milestone");
  EXPECT_TRUE(Read(*dialog->Owner()).find("Songs now fill boxes") != std::string::npos);
  ASSERT_TRUE(Until([&] { return !dialog->IsOpen(); }));
  Wait(1);
  EXPECT_TRUE(rewardsSeen);
  Tap("Tabs/Songs");
}

}  // namespace

}  // namespace lumaro
