#include "game/frontend/mainmenu/MainMenuController.h"
#include "game/frontend/tutorials/popups/InteractionTutorialDialog.h"
#include "game/frontend/tutorials/popups/TutorialPopupBubbleUi.h"
#include "game/robot/GameForTests.h"
#include "game/services/actions/ActionsSystem.h"
#include "logic/profile/UserFtueFlags.h"
#include "model/config/cosmetics.h"
#include "model/vantor.liveopscallingcardsconfig.h"

namespace lumaro {

namespace {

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

TEST_F(NewPlayerTest, TheProfileCountsNewLooksUntilTheyAreSeen) {
  auto visitLooks = [this](std::string_view tab) {
    Ask<ICoroutineRunner>().StartCoroutine(Ask<MainMenuController>().StartCustomisationsFlow());
    Wait(2);
    Tap(tab);
    Tap("Tabs/Play", 2);
  };
  Tap("Tabs/Play");
  EXPECT_EQ(Read("Avatar/New"), "1") << "the skins have not been shown yet";
  visitLooks("Parts/SkinsTab");
  EXPECT_EQ(Read("Avatar/New"), "");

  for (auto& card : Ask<vantor::liveopscallingcardsconfig::LiveOpsCallingCardsConfig>().CallingCards)
    if (card.idLabel == "summit") Cheat(vantor::commands::CheatType::UnlockCallingCard, card.id);
  visitLooks("Parts/EmotesTab");
  EXPECT_EQ(Read("Avatar/New"), "1");
  visitLooks("Parts/BannersTab");
  EXPECT_EQ(Read("Avatar/New"), "");
}

// Uses its own triggers and actions.
class TutorialsTest : public GameTest {
 protected:
  template <class T> Ptr<T> Make() { return New<T>(Ask<config::GameConfig>().Root()); }
  Ptr<config::SetFtueFlagAction> Set(std::string_view label) {
    auto action = Make<config::SetFtueFlagAction>();
    for (config::FtueFlag& flag : Ask<config::GameConfig>().FtueFlags)
      if (flag.idLabel == label) action->Flag_id = flag.id;
    action->Value = true;
    return action;
  }
  Ptr<config::WaitAction> Pause(float seconds) {
    auto action = Make<config::WaitAction>();
    action->waitSeconds = seconds;
    return action;
  }
  std::string Flags() {  // in the order in which they were set
    std::string labels;
    for (config::FtueFlag* flag : Ask<logic::UserFtueFlags>().Flags())
      labels += Concat(labels.empty() ? "" : " ", flag->idLabel);
    return labels;
  }
};

TEST_F(TutorialsTest, TheHighestTriggerFiresAndOthersOnlyIfItLetsThem) {
  auto add = [this](int priority, bool letsOthers, std::string_view flag) {
    auto trigger = Make<config::FtueTriggerTemplate>();
    trigger->id = 9000 + priority;
    trigger->trigger = FtueTriggerEventType::OnMedalGained;
    trigger->priority = priority;
    trigger->continueTriggeringOthers = letsOthers;
    trigger->cancelNormalFlow = !letsOthers;
    trigger->actions.Add(Pause(1));
    trigger->actions.Add(Set(flag));
    Ask<config::GameConfig>().FtueTriggers.Add(trigger);
  };
  add(2, /*letsOthers=*/false, "welcomed");
  add(1, /*letsOthers=*/true, "knows_slides");
  add(3, /*letsOthers=*/true, "knows_notes");
  const auto system = SessionContext::CurrentContainer()->Create<FtueTriggersSystem>();
  system->Enabled = true;

  const FtueTriggerEvent event(FtueTriggerEventType::OnMedalGained, /*requiresOutputResult=*/true);
  Ask<Signal<FtueTriggerEvent>>().Dispatch(event);
  EXPECT_TRUE(event.ResultOutput->ShouldCancelNormalFlow) << "known before the actions have run";
  Wait(1.5f);
  EXPECT_EQ(Flags(), "knows_notes");
  EXPECT_FALSE(event.ResultOutput->ActionComplete);
  Wait(3);
  EXPECT_EQ(Flags(), "knows_notes welcomed");
  EXPECT_TRUE(event.ResultOutput->ActionComplete);
}

TEST_F(TutorialsTest, ACancelledRequestEndsAfterItsPresentAction) {
  const auto request = ActionRequest::FromActions({Set("welcomed"), Pause(1), Set("knows_notes")});
  request->OnComplete = {request.get(), [] { ADD_FAILURE(); }};
  Ask<ActionsSystem>().Run(request);
  Wait(0.5f);
  request->CancelRemainingActions();
  Wait(2);
  EXPECT_EQ(Flags(), "welcomed");
}

TEST_F(TutorialsTest, ABubbleWithAWayOutLiftsItsButtonAndPutsItBack) {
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

}  // namespace

}  // namespace lumaro
