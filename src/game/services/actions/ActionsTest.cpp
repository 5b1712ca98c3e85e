#include "game/frontend/tutorials/TutorialsGameForTests.h"
#include "game/services/actions/ActionsSystem.h"

namespace lumaro {

namespace {

class ActionsTest : public TutorialsGameTest {
 protected:
  Ptr<config::WaitAction> Pause(float seconds) {
    auto action = Make<config::WaitAction>();
    action->waitSeconds = seconds;
    return action;
  }
};

TEST_F(ActionsTest, TheHighestTriggerFiresAndOthersOnlyIfItLetsThem) {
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

TEST_F(ActionsTest, ACancelledRequestEndsAfterItsPresentAction) {
  const auto request = ActionRequest::FromActions({Set("welcomed"), Pause(1), Set("knows_notes")});
  request->OnComplete = {request.get(), [] { ADD_FAILURE(); }};
  Ask<ActionsSystem>().Run(request);
  Wait(0.5f);
  request->CancelRemainingActions();
  Wait(2);
  EXPECT_EQ(Flags(), "welcomed");
}

}  // namespace

}  // namespace lumaro
