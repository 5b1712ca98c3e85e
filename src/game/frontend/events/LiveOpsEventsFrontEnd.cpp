#include "game/frontend/events/LiveOpsEventsFrontEnd.h"

#include "core/collections/ListQueries.h"
#include "core/time/TimeSpan.h"
#include "engine/scene/RectTransform.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "game/frontend/events/SeasonGainElement.h"
#include "game/frontend/events/leaderboard/LiveOpsLeaderboardEventsFrontEnd.h"
#include "game/frontend/events/totaliser/TotaliserEvent_EndedDialog.h"
#include "game/frontend/home/FreeMoment.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/navigation/FrontendBackgroundScreen.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/frontend/rewardinfo/CurrencyCollector.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewardinfo/TransactionSteps.h"
#include "game/ui/currency/CurrencyHUDProfileElement.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/screens/UIDialogs.h"
#include "game/ui/screens/UIScreen.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/features/FeatureFlags.h"
#include "logic/liveevents/EventCommands.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/liveevents/LiveOpsEventSchedules.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/TotaliserProgress.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/liveevents/commands/TotaliserCommands.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/TransactionStep.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/seasons/UserSeasons.h"
#include "logic/song/GameSetup.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/rewards.h"
#include "model/vantor.commands/events.h"

namespace lumaro {

using logic::TotaliserProgress;

void LiveOpsEventsFrontEnd::OnInjected() {
  gotoRhythmGame->Add({this, [this](const GotoRhythmGame_Event&) { SuspendEndingOfEventsWhileGoingIntoRhythmGame(); }});
  backInMenus->Add({this, [this](ContextEnabledEvent) { ResetEndingOfEventsWhileGoingIntoRhythmGame(); }});
}

// ---- Starting and ending events

void LiveOpsEventsFrontEnd::SuspendEndingOfEventsWhileGoingIntoRhythmGame() {
  if (featureFlags->SuspendEndingOfEventsWhileGoingIntoRhythmGame()) canEndEvents = false;
}

bool LiveOpsEventsFrontEnd::IsOfKinds(const liveopseventconfig::BaseLiveOpsEventTemplate& event, Kinds kinds) {
  return kinds == Kinds::All || !As<const liveopseventconfig::LiveOpsSongShuffleEventTemplate>(&event);
}

static bool IsOver(const logic::LiveOpsEvent& event, LiveOpsEventsFrontEnd::Kinds kinds) {
  return event.CanEndEventNow() && LiveOpsEventsFrontEnd::IsOfKinds(event.BaseTemplate(), kinds);
}

Task<bool> LiveOpsEventsFrontEnd::UpdateEventStartsAndEnds(Kinds kinds) {
  while (canEndEvents && isRunningEventStartAndEndCoroutine) co_await NextFrame();
  if (!canEndEvents) co_return false;
  isRunningEventStartAndEndCoroutine = true;
  co_await vexorClient->Answered();
  co_await PresentWhatIsLeft(kinds);
  co_await vexorClient->Answered();
  isRunningEventStartAndEndCoroutine = false;
  co_return UpdateEventsWithNothingLeft(kinds);
}

bool LiveOpsEventsFrontEnd::UpdateEventsWithNothingLeft(Kinds kinds) {
  if (!canEndEvents || vexorClient->WaitingForResult()) return false;
  bool changed = false;
  for (const Ref<logic::LiveOpsEvent>& event : std::vector(liveOpsEvents->ActiveEvents())) {
    if (!IsOver(*event, kinds) || HasSomethingLeft(*event)) continue;
    EndEvent(*event);
    changed = true;
  }
  for (const logic::LiveOpsEventStartAndEnd& scheduled : liveOpsEventSchedules->CalculateGamesAtTime(time->Timestamp()))
    if (IsOfKinds(*scheduled.Game, kinds)) changed |= TryStartEvent(scheduled);
  return changed;
}

// Rewards that the player has reached, or tickets for the prize wheel. The event's end would take them.
bool LiveOpsEventsFrontEnd::HasSomethingLeft(const logic::LiveOpsEvent& event) const {
  // A reward that the player owns already is replaced when it is claimed. So it counts too.
  if (const auto* totaliser = As<const logic::LiveOpsTotaliserEvent>(&event))
    return !totaliser->Progress().FindIndexes(TotaliserProgress::CollectionState::Collectable).empty();
  const auto* board = As<const logic::LiveOpsLeaderboardEvent>(&event);
  return board && leaderboardEventsFrontEnd->HasSomethingLeft(*board);
}

// Shows all dialogs before an event ends. Otherwise the card of an ended event would still be visible while a dialog
// for another event is open. An event that still has something left afterwards stays for the next call: the server did
// not answer, or its time was over while another event's dialog was open.
Task<> LiveOpsEventsFrontEnd::PresentWhatIsLeft(Kinds kinds) {
  for (const Ref<logic::LiveOpsEvent>& event : std::vector(liveOpsEvents->ActiveEvents())) {
    if (!IsOver(*event, kinds) || !HasSomethingLeft(*event)) continue;
    co_await WaitForFreeScreen();
    if (!canEndEvents) co_return;                                   // the player has started a song
    const PostTransitionPopups::Presentation presentation(popups);  // also between two dialogs
    if (const Ref<logic::LiveOpsTotaliserEvent> totaliser = As<logic::LiveOpsTotaliserEvent>(event.get()))
      co_await ShowEventEndedScreenAndClaimRewards(totaliser);
    if (const Ref<logic::LiveOpsLeaderboardEvent> board = As<logic::LiveOpsLeaderboardEvent>(event.get()))
      co_await leaderboardEventsFrontEnd->ClaimWhatIsLeft(board);
  }
}

void LiveOpsEventsFrontEnd::EndEvent(logic::LiveOpsEvent& event) {
  auto end = New<vantor::commands::LiveOpsEvent_End_VexorAudit>(gameConfig->Root());
  end->set_eventToEnd(&event.BaseTemplate());
  vexorClient->Execute(end);
}

bool LiveOpsEventsFrontEnd::TryStartEvent(const logic::LiveOpsEventStartAndEnd& scheduled) {
  const TimeSpan shortest = logic::FindLiveOpsEventKind(scheduled.Game)->GetMinTimeRequiredToStartEvent(*gameConfig);
  if (liveOpsEvents->Find(scheduled.Game) || scheduled.EndTime <= time->Timestamp() + shortest) return false;
  // A totaliser begins with the points of the last one set to 0. So it waits until that one has given its rewards, also
  // if an author has extended that one.
  for (const Ref<logic::LiveOpsEvent>& event : liveOpsEvents->ActiveEvents()) {
    const bool isInTheWay = event->CanEndEventNow() || As<logic::LiveOpsTotaliserEvent>(event.get());
    if (isInTheWay && &event->BaseTemplate().Type() == &scheduled.Game->Type()) return false;
  }
  auto start = New<vantor::commands::LiveOpsEvent_Start_VexorAudit>(gameConfig->Root());
  start->set_eventToStart(scheduled.Game);
  vexorClient->Execute(start);
  return true;
}

Task<> LiveOpsEventsFrontEnd::WaitForFreeScreen() {
  while (canEndEvents && !freeMoment->IsNow()) co_await NextFrame();
}

Task<> LiveOpsEventsFrontEnd::ShowEventEndedScreenAndClaimRewards(Ref<logic::LiveOpsTotaliserEvent> totaliser) {
  const Ref<TotaliserEvent_EndedDialog> dialog = co_await screenManager->GetScreen<TotaliserEvent_EndedDialog>();
  if (!dialog || !dialog->CanEnter()) co_return;
  dialog->Setup(*totaliser);
  co_await ShowUntilClosed(dialog);
}

Task<> LiveOpsEventsFrontEnd::ClaimAllRewardsTask(Ref<logic::LiveOpsTotaliserEvent> totaliser) {
  std::vector<RewardClaims::Claim> claims;
  for (int index : totaliser->Progress().FindIndexes(TotaliserProgress::CollectionState::Collectable))
    claims.push_back(ClaimOf(totaliser, index));
  return rewardClaims->ClaimAll(std::move(claims));
}

Task<> LiveOpsEventsFrontEnd::ClaimRewardAndWait(Ref<logic::LiveOpsTotaliserEvent> totaliser, int rewardIndex) {
  return rewardClaims->ClaimOne(ClaimOf(totaliser, rewardIndex));
}

RewardClaims::Claim LiveOpsEventsFrontEnd::ClaimOf(const Ref<logic::LiveOpsTotaliserEvent>& totaliser, int index) {
  const Ptr<config::BaseRewardTemplate> promised = totaliser->Progress().GetRewardAtIndex(index);
  const auto run = [this, totaliser, index, promised]() -> RewardClaims::Claimed {
    if (totaliser->Progress().GetStateAtIndex(index) != TotaliserProgress::CollectionState::Collectable) return {};
    auto claim = NewCommand<vantor::commands::LiveOpsTotaliserEvent_ClaimTotaliserReward_VexorAudit>(*totaliser);
    claim->rewardIndex = index;
    const auto claimed = vexorClient->ExecuteAndCaptureEvent<logic::TotaliserEventRewardClaimedEvent>(claim);
    if (!claimed) return {};
    return {claimed->Transaction, claimed->ReceivedReward, claimed->ReceivedReward == promised};
  };
  return {promised, {this, run}};
}

int LiveOpsEventsFrontEnd::CountSpinsLeft() const {
  int spins = 0;
  for (const Ref<logic::LiveOpsEvent>& event : liveOpsEvents->ActiveEvents())
    if (const auto* board = As<logic::LiveOpsLeaderboardEvent>(event.get())) spins += SpinsLeft(*board);
  return spins;
}

// ---- Songs

void LiveOpsEventsFrontEnd::StartRhythmGameForEvent(
    logic::LiveOpsEvent& game, config::BeatmapTemplate& beatmap, bool fromHomeScreen) {
  if (game.CanReceiveCheckpointRewards() && hardGates->IsUserHardGated()) return ShowHardGateDialog(game, beatmap);
  lastStartedRhythmGameForEvent = &game;
  lastStartedBeatmapForEvent = &beatmap;
  playSongScreenModel->CollectedBeatmapTemplate = nullptr;  // otherwise that song would be played
  if (playSongScreenModel->CurrentBeatmapTemplate().get() != &beatmap)
    playSongScreenController->SetSong(&beatmap, SongSelectSourceType::LiveEvent);
  // The background shows the song's colours, also during the results.
  setBackground->Dispatch({.Mode = MainMenuBackgroundMode::Default, .BeatmapTemplate = &beatmap});
  const auto chooseExit = [fromHomeScreen](logic::GameSetup& setup) {
    setup.PreferExitToPlaySongScreen = fromHomeScreen;
  };
  playSongScreenController->ToRhythmGame({this, chooseExit}, &game.BaseTemplate());
}

// The dialog offers an ad or a pass, if available. The song starts when the player can play again.
void LiveOpsEventsFrontEnd::ShowHardGateDialog(logic::LiveOpsEvent& game, config::BeatmapTemplate& beatmap) {
  const Callback<> start(
      this, [this, game = Ref<logic::LiveOpsEvent>(&game), beatmap = Ptr<config::BeatmapTemplate>(&beatmap)] {
        if (!game->CanEndEventNow()) StartRhythmGameForEvent(*game, *beatmap, /*fromHomeScreen=*/false);
      });
  eventBus->Fire(ShowHardGateDialogEvent{start});
}

void LiveOpsEventsFrontEnd::ClearLastStartedRhythmGame() {
  lastStartedRhythmGameForEvent = nullptr;
  lastStartedBeatmapForEvent = nullptr;
}

bool LiveOpsEventsFrontEnd::HasXpGainsInLastPlay(const logic::LiveOpsEvent& game) const {
  const auto isGain = [this](const logic::CurrencyTransactionStep* step) {
    return step->Currency() == userSeasons->SeasonPointsCurrency() && step->AmountGained() > 0;
  };
  return IsLastPlayedEvent(game) &&
         Exists(userTransactions->GetUnseenSteps<logic::CurrencyTransactionStep>(logic::RewardSource::SongEnd), isGain);
}

Task<> LiveOpsEventsFrontEnd::AnimateSeasonPassXp(Ref<RectTransform> from, Ref<SeasonGainElement> seasonGain) {
  CurrencySteps points;
  TransactionSteps seen;
  for (auto* step : userTransactions->GetUnseenSteps<logic::CurrencyTransactionStep>(logic::RewardSource::SongEnd)) {
    const bool isPoints = step->Currency() == userSeasons->SeasonPointsCurrency();
    if (isPoints) points.push_back(step);
    if (isPoints || step->Currency() == gameConfig->CommonCurrencies->StarsCurrency()) seen.push_back(step);
  }
  for (auto* step : userTransactions->GetUnseenSteps<logic::GradeAchievedTransactionStep>(logic::RewardSource::SongEnd))
    seen.push_back(step);
  if (!points.empty()) {
    co_await seasonGain->Show();
    co_await currencyCollector->ShowCurrencies(from, points);
    co_await seasonGain->Hide();
  }
  co_await vexorClient->Answered();
  transactionStepHelper->SendTransactionStepsSeenAudit(seen);
  const Ref<CurrencyHUDProfileElement> profile = co_await screenManager->GetScreen<CurrencyHUDProfileElement>();
  if (profile) profile->ForceUpdateCurrencies();
}

}  // namespace lumaro
