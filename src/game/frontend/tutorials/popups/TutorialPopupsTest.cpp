#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/tutorials/TutorialsGameForTests.h"
#include "game/frontend/tutorials/popups/InteractionTutorialDialog.h"
#include "game/frontend/tutorials/popups/TutorialPopupBubbleUi.h"
#include "game/robot/GameForTests.h"
#include "game/services/actions/ActionsSystem.h"

namespace lumaro {

namespace {

using TutorialPopups = TutorialsGameTest;

TEST_F(TutorialPopups, ABubbleWithAWayOutLiftsItsButtonAndPutsItBack) {
  SceneObject& play = *FindAll("Page/Play")[0];
  const Vec2 place = Finger::MiddleOf(play);
  auto bubble = Make<config::ShowTutorialPopupAction>();
  bubble->prefab_id = "TutorialBubble";
  bubble->text_id = "tutorial-welcome";
  bubble->pointToUiElement = "btn-play";
  bubble->onDismissAction.Add(Set("welcomed"));
  Ask<ActionsSystem>().Run(ActionRequest::FromActions({bubble, Set("knows_notes")}));
  Wait(2);
  EXPECT_EQ(Finger::WhatHinders(play), "");
  EXPECT_LT((Finger::MiddleOf(play) - place).Length(), 1);
  EXPECT_NE(Finger::WhatHinders(*FindAll("Tabs/Songs")[0]), "");
  EXPECT_EQ(Flags(), "");

  Swipe(*FindAll("Tabs/Songs")[0], {});
  EXPECT_EQ(Flags(), "welcomed knows_notes");
  EXPECT_TRUE(Shown<PlaySongScreen>());
  EXPECT_EQ(FindAll("Page/Play"), std::vector{&play});
  EXPECT_LT((Finger::MiddleOf(play) - place).Length(), 1);
}

TEST_F(TutorialPopups, ATapOnABubbleClosesItAndReachesNoButtonBehindIt) {
  auto bubble = Make<config::ShowTutorialPopupAction>();
  bubble->prefab_id = "TutorialBubble";
  bubble->text_id = "tutorial-box-price";
  bubble->pointToUiElement = "home-boxes";
  Ask<ActionsSystem>().Run(ActionRequest::FromActions({bubble}));
  Wait(2);
  const SceneObject& friends = *FindAll("Best/Friends")[0];
  ASSERT_NE(Finger::WhatHinders(friends), "");
  EXPECT_EQ(Finger::WhatHinders(*FindAll("Page/Play")[0]), "");
  Swipe(friends, {});
  EXPECT_FALSE(Shown<TutorialPopupBubbleUi>());
  EXPECT_EQ(Finger::WhatHinders(friends), "") << "no dialog has opened";
}

class NewPlayerTest : public GameTest {
  bool MeetsTutorials() const override { return true; }
};

TEST_F(NewPlayerTest, IsToldEachThingOnce) {
  ASSERT_TRUE(Shown<TutorialPopupBubbleUi>());
  EXPECT_TRUE(Read("Bubble/Paper").starts_with("Welcome"));
  EXPECT_GT(Finger::MiddleOf(*FindAll("Bubble/Paper")[0]).y, Finger::MiddleOf(*FindAll("Song/Title")[0]).y)
      << "it would cover the box slots";
  Tap("Tabs/Songs");
  EXPECT_FALSE(Shown<TutorialPopupBubbleUi>()) << "any button closes it";
  PressBack();
  Wait(1);
  EXPECT_FALSE(Shown<TutorialPopupBubbleUi>());

  Tap("Page/Play");
  ASSERT_TRUE(Shown<InteractionTutorialDialog>());
  EXPECT_NE(Finger::WhatHinders(*FindAll("Ready")[0]), "") << "its button comes later";
  Wait(2);
  EXPECT_TRUE(Shown<PlaySongScreen>()) << "the song waits";
  Tap("Ready", 0);
  EXPECT_TRUE(Until([this] { return !Shown<PlaySongScreen>(); }));
  EXPECT_FALSE(Ask<FtueTriggersSystem>().HasAnyPopupsOrDialogEvents(FtueTriggerEventType::OnBeforeGotoRhythmGame));
}

}  // namespace

}  // namespace lumaro
