#include "game/frontend/home/PostTransitionPopups.h"

#include "core/testing/Frames.h"
#include "logic/RulesForTests.h"
#include "logic/profile/UserFtueFlags.h"

namespace lumaro {

class PostTransitionPopupsTest : public logic::PlayerTest {
 protected:
  void SetUp() override {
    auto flag = New<config::FtueFlag>(game->root);
    flag->id = game->config->FtueConfig->songScreenPrioritizeFtueBubbleFlag_id = 77;
    flag->PerSessionClientOnly = true;
    game->config->FtueFlags.Add(flag);
    auto pauses = New<config::RequirementTemplate>(game->root);
    pauses->id = "offers_may_open";
    game->config->SharedRequirements.Add(pauses);
    Ask<DiContainer>().Bind<ICoroutineRunner>().From<TaskRunner>();
    popups = Ask<DiContainer>().Create<PostTransitionPopups>();
    popups->Completed.Add({popups, [this] { told += "done"; }});
    popups->SetAtHome(true);
  }
  void Waits(HomePopup popup) {  // adds a popup that is shown once
    popups->Add(popup, {popups, [this, popup, isShown = std::make_shared<bool>()](Callback<> next) {
                          if (std::exchange(*isShown, true)) return false;
                          told += EnumName(popup);
                          close = next;
                          return true;
                        }});
  }
  std::string ComeHome() {
    popups->ShowPostTransitionPopupsIfNotAlready();
    return std::exchange(told, {});
  }
  std::string Close() {
    std::exchange(close, {})();
    return std::exchange(told, {});
  }

  Ref<PostTransitionPopups> popups;
  Callback<> close;
  std::string told;
};

TEST_F(PostTransitionPopupsTest, OneAtATimeAndTheMostUrgentFirstEvenIfItCameLater) {
  for (HomePopup popup : {HomePopup::ShopAlerts, HomePopup::Interstitial, HomePopup::News}) Waits(popup);
  EXPECT_EQ(ComeHome(), "News");
  EXPECT_EQ(ComeHome(), "") << "one is open";
  Waits(HomePopup::Rewards);
  for (const char* next : {"Rewards", "Interstitial", "ShopAlerts"}) EXPECT_EQ(Close(), next);
  EXPECT_EQ(Close(), "done");
}

TEST_F(PostTransitionPopupsTest, WithoutPausesInTheContentEachVisitBringsOneOfferAtMost) {
  game->config->SharedRequirements.Clear();
  for (HomePopup popup : {HomePopup::ShopAlerts, HomePopup::Interstitial, HomePopup::News}) Waits(popup);
  EXPECT_EQ(ComeHome(), "done");
  popups->SetAtHome(true, /*showsRewardsOfSong=*/true);
  EXPECT_EQ(ComeHome(), "News");
  EXPECT_EQ(Close(), "done");
  for (const char* offer : {"Interstitial", "ShopAlerts"}) {
    popups->SetAtHome(true);
    EXPECT_EQ(ComeHome(), offer);
    EXPECT_EQ(Close(), "done");
  }
}

TEST_F(PostTransitionPopupsTest, WhatComesWhileRewardsAreShownWaitsForThem) {
  Frames frames;
  Waits(HomePopup::News);
  {
    const PostTransitionPopups::Presentation presentation(popups.get());
    EXPECT_EQ(ComeHome() + ComeHome(), "");
    frames.Run(3);
    EXPECT_EQ(told, "");
  }
  frames.Run(2);
  EXPECT_EQ(told, "News");
}

TEST_F(PostTransitionPopupsTest, NewsWaitForATutorialOnceButRewardsDoNot) {
  Waits(HomePopup::News);
  Waits(HomePopup::Rewards);
  popups->SetShouldSkipNonPriorityPopups(true);
  EXPECT_EQ(ComeHome(), "Rewards");
  EXPECT_EQ(Close(), "done");
  EXPECT_EQ(ComeHome(), "News");
}

TEST_F(PostTransitionPopupsTest, NothingFollowsThePlayerOutOfTheDoor) {
  Waits(HomePopup::News);
  Waits(HomePopup::ShopAlerts);
  EXPECT_EQ(ComeHome(), "News");
  popups->SetAtHome(false);
  EXPECT_EQ(Close(), "");
  popups->SetAtHome(true);
  EXPECT_EQ(ComeHome(), "ShopAlerts");
}

}  // namespace lumaro
