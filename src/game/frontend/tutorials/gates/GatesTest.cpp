#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/robot/GameForTests.h"
#include "game/ui/tutorials/FtueUiElements.h"

namespace lumaro {

namespace {

using Gates = GameTest;

TEST_F(Gates, TheLooksAreCoveredUntilTheirGateOpens) {
  config::GameConfig& content = Ask<config::GameConfig>();
  auto gate = New<config::FtueUiElementTemplate>(content.Root());
  gate->id = 7003;
  gate->uiElements = {"customisations-screen"};
  gate->showRequirement = New<config::RequirementTemplate>(content.Root());
  auto milestone = New<config::RequireStarMilestone>(content.Root());
  milestone->set_starMilestone(&content.StarMilestones[1]);
  milestone->comparer = config::ComparisonOperator::GreaterThanOrEqual;
  gate->showRequirement->requirements.Add(milestone);
  content.FtueUiElements.Add(gate);
  Ask<FtueUiElements>().OnInjected();
  Ask<ICoroutineRunner>().StartCoroutine(Ask<MainMenuController>().StartCustomisationsFlow());
  Wait(2);
  Picture("looks-covered");
  EXPECT_EQ(Read("Words/Stars"), "3");
  EXPECT_NE(Finger::WhatHinders(*FindAll("Parts/BannersTab").at(0)), "");
  Tap("Tabs/Play", 2);
  EXPECT_TRUE(Shown<PlaySongScreen>()) << "the tabs stay free";
}

}  // namespace

}  // namespace lumaro
