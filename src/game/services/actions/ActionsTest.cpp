/*
 * Runs actions in a started game and checks what they leave behind: flags, counters, the scroll
 * position and the outcome of a trigger event. The tests build their actions and triggers in code,
 * run them through the trigger system or the actions system, and let game time pass before they
 * look. Pauses between the actions make it possible to look, or to cancel, halfway.
 */
#include "engine/ui/ScrollView.h"
#include "game/frontend/tutorials/TutorialsGameForTests.h"
#include "game/services/actions/ActionsSystem.h"
#include "logic/profile/UserFtueCounters.h"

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

// The triggers are added in the order 2, 1, 3, so the priority must decide and not the place in
// the list. Trigger 3 runs first and lets others follow, then trigger 2 runs and stops the rest.
// Trigger 1 never gets its turn, so knows_slides must stay unset.
TEST_F(ActionsTest, TheHighestTriggerFiresAndOthersOnlyIfItLetsThem) {
  auto add = [this](int priority, bool letsOthers, std::string_view flag) {
    auto trigger = Make<config::FtueTriggerTemplate>();
    trigger->id = 9000 + priority;
    trigger->trigger = FtueTriggerEventType::OnMedalGained;
    trigger->priority = priority;
    trigger->continueTriggeringOthers = letsOthers;
    // Only trigger 2 asks to cancel the normal flow. The result can therefore be true right after
    // the dispatch only if the system has already looked past trigger 3.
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
  // Each trigger pauses for one second before it sets its flag. At 1.5 seconds the first is done
  // and the second is still in its pause, which ends at about 2.
  Wait(1.5f);
  EXPECT_EQ(Flags(), "knows_notes");
  EXPECT_FALSE(event.ResultOutput->ActionComplete);
  Wait(3);
  EXPECT_EQ(Flags(), "knows_notes welcomed");
  EXPECT_TRUE(event.ResultOutput->ActionComplete);
}

// The first flag needs no time, so the cancel at 0.5 seconds falls into the pause. The pause may
// end, but knows_notes must not be set, and OnComplete would fail the test.
TEST_F(ActionsTest, ACancelledRequestEndsAfterItsPresentAction) {
  const auto request = ActionRequest::FromActions({Set("welcomed"), Pause(1), Set("knows_notes")});
  request->OnComplete = {request.get(), [] { ADD_FAILURE(); }};
  Ask<ActionsSystem>().Run(request);
  Wait(0.5f);
  request->CancelRemainingActions();
  Wait(2);
  EXPECT_EQ(Flags(), "welcomed");
}

// Tutorials that the server sends can use them.
TEST_F(ActionsTest, ActionsThatNoShippedTutorialUsesWorkToo) {
  auto& game = Ask<config::GameConfig>();
  const auto run = [this](const std::vector<Ptr<config::BaseActionTemplate>>& actions) {
    Ask<ActionsSystem>().Run(ActionRequest::FromActions(actions));
    // Long enough for the actions of each call to end before the next check.
    Wait(2);
  };
  const auto only = [this](const char* requirement, const Ptr<config::BaseActionTemplate>& action) {
    auto condition = Make<config::ConditionalAction>();
    condition->requirement_id = requirement;
    condition->actions.Add(action);
    return condition;
  };
  // Both conditions are in one request, so this also shows that an unmet one skips only its own
  // action and lets the request go on.
  run({only("reads_german", Set("welcomed")), only("reads_english", Set("knows_notes"))});
  EXPECT_EQ(Flags(), "knows_notes");

  auto counter = Make<config::FtueCounter>();
  counter->id = 9000;
  game.FtueCounters.Add(counter);
  auto count = Make<config::ModifyFtueCounterAction>(), reset = Make<config::ModifyFtueCounterAction>();
  count->Counter_id = reset->Counter_id = counter->id;
  count->ValueDelta = 2;
  reset->ResetToZero = true;
  // The same action object stands in the list twice and must count each time: 2 + 2 = 4.
  run({count, count});
  EXPECT_EQ(Ask<logic::UserFtueCounters>().GetCount(counter.get()), 4);
  run({reset});
  EXPECT_EQ(Ask<logic::UserFtueCounters>().GetCount(counter.get()), 0);

  Tap("Tabs/Shop", 2);
  // The pointer is used again after the shop has been refreshed, so the refresh must keep this
  // scroll view.
  const auto* shelves = FindAll("Page/Shelves")[0]->GetComponent<ScrollView>();
  const float before = shelves->NormalizedPosition().y;
  auto scroll = Make<config::ScrollToShopItemAction>();
  scroll->itemNameBeginsWith = "gems_6000";
  run({Make<config::RefreshShopSystemAction>(), Make<config::RefreshFtueUIElementsAction>(), scroll});
  Picture("scrolled-shop");
  // Shows only that the shelves have moved, not that they stopped at the right item.
  EXPECT_NE(shelves->NormalizedPosition().y, before);
  EXPECT_TRUE(CanTap("Tabs/Play")) << "input is on again";
}

}  // namespace

}  // namespace lumaro
