/*
 * Adds points and boosters to the running totaliser event and claims its rewards with the game's
 * own commands. Going to a reward means granting the missing points through AddCurrency, which
 * then calls SetupLevels so that the list and the button follow the new progress. Claiming runs as
 * one coroutine that takes the rewards in turn and waits while each is shown. The event is looked
 * up again before use because it can end between presses or during a claim.
 */
#include "game/devtools/qa/events/QAOverlayTotaliserEventElement.h"

#include "game/app/contexts/DiSceneContext.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/ui/widgets/Face.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/rewards/transactions/Transaction.h"
#include "model/config/events.h"
#include "model/vantor.commands/events.h"

namespace lumaro {

using logic::TotaliserProgress;

Ref<QAOverlayTotaliserEventElement::Event> QAOverlayTotaliserEventElement::FindEvent() const {
  return liveOpsEvents->FindAnyTyped<Event>();
}

const config::CurrencyDefinition* QAOverlayTotaliserEventElement::CurrencyOf(Money money) const {
  return money == Money::Points ? settings->pointsCurrency() : settings->boostersCurrency();
}

void QAOverlayTotaliserEventElement::Build(PanelRows rows) {
  title = rows.Heading("");
  rows.Text("Points");
  rows.Buttons(AmountButtons(Money::Points));
  rows.Text("Boosters");
  rows.Buttons(AmountButtons(Money::Boosters));
  rows.Text("Reward");
  levelDropdown = rows.Choice();
  const auto buttons = rows.Buttons(
      {{"Go to the reward", {this, &QAOverlayTotaliserEventElement::HandleSetLevelSelected}},
       {"Next LVL", {this, &QAOverlayTotaliserEventElement::HandleSetNextLevelSelected}}});
  // SetupLevels writes the reward's number on this button, so "Next LVL" must stay last in the
  // list above.
  nextLevelButton = buttons.back();
  rows.Buttons({{"Claim All Rewards", {this, &QAOverlayTotaliserEventElement::ClaimAllRewards}},
                {"Clear Songs", {this, &QAOverlayTotaliserEventElement::ClearSongs}}});
}

std::vector<PanelRows::NamedAction> QAOverlayTotaliserEventElement::AmountButtons(Money money) {
  std::vector<PanelRows::NamedAction> buttons;
  // Each lambda holds its own copy of the amount, as the loop variable is gone by the time a
  // button is pressed.
  for (const int amount : {1, 10, 100, 1000})
    buttons.push_back({Concat("+", amount), {this, [this, money, amount] { AddCurrency(money, amount); }}});
  return buttons;
}

void QAOverlayTotaliserEventElement::AddCurrency(Money money, int amount) {
  // Without a running event the currency stays null and the press does nothing.
  const config::CurrencyDefinition* currency = FindEvent() ? CurrencyOf(money) : nullptr;
  if (!currency) return;
  Cheat(CheatType::Currency, amount, 0, {}, currency->id);
  SetupLevels();
}

void QAOverlayTotaliserEventElement::ClearSongs() { Cheat(CheatType::ClearTotaliserSongs, 0); }

void QAOverlayTotaliserEventElement::SetupLevels() {
  const Ref<Event> event = FindEvent();
  title->SetText(event ? event->Template().idLabel : "No points event runs");
  Levels.clear();
  std::vector<std::string> numbers;
  // -1 stands for no event. The loop tests the index first, so it stops there before it touches
  // the null event.
  const int next = event ? event->Progress().GetRewardIndexWorkingTowards() : -1;
  // Lists the rewards from the next one on, until the lookup finds none. With five rewards and
  // index 2 next, Levels holds 2, 3 and 4, the list shows 3, 4 and 5, and the button reads "Next
  // LVL (3)".
  for (int index = next; index >= 0 && event->Progress().GetTotaliserAtIndex(index); ++index) {
    Levels.push_back(index);
    numbers.push_back(Concat(index + 1));
  }
  ShowOptions(*levelDropdown, std::move(numbers));
  nextLevelButton->GetComponent<Face>()->SetText(next >= 0 ? Concat("Next LVL (", next + 1, ")") : "Next LVL");
}

// Grants the points that are still missing: a reward at 300 with 120 held adds 180. A missing
// event, reward or currency counts as 0 needed, and so does a reward already reached, so points
// are never taken away.
void QAOverlayTotaliserEventElement::GoToReward(int index) {
  const Ref<Event> event = FindEvent();
  const config::TotaliserReward* reward = event ? event->Progress().GetTotaliserAtIndex(index) : nullptr;
  const config::CurrencyDefinition* points = CurrencyOf(Money::Points);
  const int needed = reward && points ? reward->countRequired - userCurrencies->GetActualValue(points) : 0;
  if (needed > 0) AddCurrency(Money::Points, needed);
}

void QAOverlayTotaliserEventElement::HandleSetLevelSelected() {
  const auto chosen = static_cast<std::size_t>(levelDropdown->Value());
  // An empty list or a negative value, which the cast makes huge, fails this check.
  if (chosen < Levels.size()) GoToReward(Levels[chosen]);
}

void QAOverlayTotaliserEventElement::HandleSetNextLevelSelected() {
  // Asks the event itself and not the list, so the press follows the current progress even if the
  // list is out of date.
  if (const Ref<Event> event = FindEvent()) GoToReward(event->Progress().GetRewardIndexWorkingTowards());
}

void QAOverlayTotaliserEventElement::ClaimAllRewards() {
  // Ignores further presses until the running claims have finished, so there is one claiming loop
  // at a time.
  if (claiming.Done()) claiming = coroutineRunner->StartCoroutine(DoClaimRewards());
}

// Checks each reward again before claiming it, because a refused command would end the session.
Task<> QAOverlayTotaliserEventElement::DoClaimRewards() {
  const Ref<Event> event = FindEvent();
  if (!event) co_return;
  // Keeps its own list of indexes, because the set of collectable rewards shrinks as the loop
  // claims them.
  const std::vector<int> waiting = event->Progress().FindIndexes(TotaliserProgress::CollectionState::Collectable);
  if (!waiting.empty()) Close();  // the overlay would cover the rewards
  for (const int index : waiting) {
    // Showing a reward can take many frames, and the event may end or give way to another
    // meanwhile. The remaining indexes would then mean nothing, so claiming stops.
    if (FindEvent() != event) co_return;
    if (event->Progress().GetStateAtIndex(index) == TotaliserProgress::CollectionState::Collectable)
      co_await ClaimRewardAndWait(event, index);
  }
}

// Takes the event by value, so the coroutine holds its own reference while it is suspended.
Task<> QAOverlayTotaliserEventElement::ClaimRewardAndWait(Ref<Event> event, int index) {
  const auto audit = New<vantor::commands::LiveOpsTotaliserEvent_ClaimTotaliserReward_VexorAudit>(gameConfig->Root());
  audit->set_game(&event->BaseTemplate());
  audit->rewardIndex = index;
  // The claim is executed before anything is shown, and the caller moves on to the next reward
  // when the showing ends.
  co_await ShowForUnseenTransactionTask(vexorClient->ExecuteAndCaptureEvent<logic::Transaction>(audit));
}

// Returns at once if there is no transaction, no current scene or no reward process in that scene.
// The claim has already been made by then, so the reward is just not shown.
Task<> QAOverlayTotaliserEventElement::ShowForUnseenTransactionTask(Ref<logic::Transaction> transaction) {
  auto* process =
      DiSceneContext::Exists() ? (*DiSceneContext::Current)->Container()->Resolve<GenericRewardProcess>() : nullptr;
  if (transaction && process) co_await process->ShowRewardsProcess({.Transaction = transaction});
}

}  // namespace lumaro
