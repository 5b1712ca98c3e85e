#include "game/frontend/events/leaderboard/SongLeaderboardEvent_MainElement.h"

#include "engine/scene/RectTransform.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/events/EventCommands.h"
#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/frontend/events/leaderboard/LiveOpsLeaderboardEventsFrontEnd.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_AttemptsLeftElement.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_TimeDisplay.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventDataProvider.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventsClient.h"
#include "game/frontend/leaderboards/MiniLeaderboardView.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/canvas/GameCanvas.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/time/TimeElement.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/sounds.h"

namespace lumaro {

using MainElement = SongLeaderboardEvent_MainElement;

logic::LiveOpsLeaderboardEvent& MainElement::Event() const {
  return *Cast<logic::LiveOpsLeaderboardEvent>(BaseEvent());
}
LiveOpsLeaderboardEventDataProvider& MainElement::Room() const { return leaderboardEvents->GetDataProvider(Event()); }

void MainElement::OnInjected() {
  songElements = {engineFactory.get(), songPrefab};
  LiveOpsLeaderboardEventsFrontEnd* frontEnd = leaderboardEventsFrontEnd.get();
  const auto onTap = [this](const Ref<UIButton>& button, auto task) {
    button->AddListener({this, [this, task] { coroutineRunner->StartCoroutine(task()); }});
  };
  onTap(infoBtn, [=, this] { return frontEnd->ShowEventInfoDialog(&Event()); });
  onTap(leaderboardBtn, [=, this] { return frontEnd->OpenLeaderboard(&Event()); });
  onTap(rewardsBtn, [=, this] { return frontEnd->ShowGachaRewardsDialog(&Event()); });
  onTap(playBtn, [=, this] { return frontEnd->PlayEventOrShowEnergyPopup(&Event(), energyElement); });
}

void MainElement::SetupForAnimateIn() {
  Room().LoadPlayersDataIfRequired();
  UpdateState();
}

Task<> MainElement::ShowLastPlay() {
  return liveOpsEventsFrontEnd->AnimateSeasonPassXp(As<RectTransform>(Placement()));
}

// Whatever was done in a dialog shows when that has closed.
void MainElement::OnUpdate() {
  if (!shownPhase) return;
  const bool isCovered = uiCanvas->ShowingDialogs();
  if (std::exchange(wasCovered, isCovered) && !isCovered) UpdateState();
  if (isCovered) return;
  if (FindPhase() != shownPhase || Event().GetSegmentIndexNow() != shownSegment) UpdateState();
  if (interactionLocker->Locked()) return;
  leaderboardEventsFrontEnd->TryEndEventIfRequired(Event());
  Room().LoadPlayersDataIfRequired();
  Room().UpdateBotSimulation();
  if (IsInRoom(*shownPhase) && Room().LeaderboardOutOfDate() && !animatingRanks)
    coroutineRunner->StartCoroutine(AnimateRanks());
}

MainElement::Phase MainElement::FindPhase() const {
  const logic::LiveOpsLeaderboardEvent& event = Event();
  const DateTime now = vantorTime->Timestamp();
  if (leaderboardEvents->IsJoining() || Room().IsMatchMaking()) return Phase::joining;
  if (leaderboardEventsFrontEnd->IsEnding() || event.CanEndLeaderboardNow()) return Phase::ending;
  if (event.InAnActiveLeaderboard())
    return now >= event.LeaderboardWrapUpStartTime() ? Phase::joined_cooloff
           : event.CanPlayMore()                     ? Phase::joined
                                                     : Phase::joined_playedAll;
  const int segment = event.GetSegmentIndexNow();
  if (segment != event.Data().leaderboardSegmentIndex && now < event.EventEndTime()) return Phase::notJoined;
  return segment + 1 >= int(event.Template().segments.size()) ? Phase::ended_lastSong : Phase::ended_moreSoon;
}

void MainElement::UpdateState() {
  logic::LiveOpsLeaderboardEvent& event = Event();
  const Phase phase = FindPhase();
  if (std::exchange(shownPhase, phase) != phase) PlayPhaseSound();
  shownSegment = event.GetSegmentIndexNow();
  for (int each = 0; each <= int(Phase::ended_lastSong); ++each)
    state->SetStateActive(EnumName(Phase(each)), Phase(each) == phase);
  state->SetStateActive("inRoom", IsInRoom(phase));
  state->SetStateActive(
      "canPlay", phase == Phase::joined || (phase == Phase::joined_playedAll && event.Settings().extraAttemptCost));
  state->SetStateActive("showRefreshTimer", phase == Phase::notJoined || phase == Phase::ended_moreSoon);
  currentPhaseTimeLeft->InitialiseWithDebugOffset(event.GetSegmentIndexEndTime(shownSegment));
  rewardsBtn->EnableAlertRooster(SpinsLeft(event) > 0, SpinsLeft(event));

  songElements.ResetIndex();
  if (phase == Phase::notJoined) PopulateSongs(shownSegment, /*canJoin=*/true);
  if (phase == Phase::ended_moreSoon) PopulateSongs(shownSegment + 1, /*canJoin=*/false);
  songElements.HideRemaining();
  if (phase == Phase::notJoined) playlistBox->UpdateBuyGachaState(event.Template());
  else playlistBox->Owner()->SetActive(false);
  if (!IsInRoom(phase)) return;
  songInfoElement->Setup(*event.Data().leaderboardBeatmap());
  timeDisplay->UpdateTime(event);
  energyElement->Set(event);
  miniLeaderboardView->Setup(Room().GetLatestLeaderboardUnSynced());
}

void MainElement::PopulateSongs(int segmentIndex, bool canJoin) {
  if (segmentIndex >= int(Event().Template().segments.size())) return;
  for (const auto& set : Event().Template().segments[std::size_t(segmentIndex)].beatmaps)
    if (set.beatmap()) songElements.GetNext()->Populate(Event(), set, canJoin);
}

void MainElement::PlayPhaseSound() {
  const config::AudioTemplate& sounds = *gameConfig->Audio;
  switch (*shownPhase) {
    case Phase::notJoined: noxAudio->PostEvent(sounds.LeaderboardEventChooseSongState()); break;
    case Phase::joining: noxAudio->PostEvent(sounds.LeaderboardEventFindingPlayersState()); break;
    case Phase::joined:
    case Phase::joined_playedAll: noxAudio->PostEvent(sounds.LeaderboardEventPlayingSongState()); break;
    case Phase::joined_cooloff: noxAudio->PostEvent(sounds.LeaderboardEventWrappingUpState()); break;
    case Phase::ending: break;
    case Phase::ended_moreSoon: noxAudio->PostEvent(sounds.LeaderboardEventWaitingForNextSongState()); break;
    case Phase::ended_lastSong: noxAudio->PostEvent(sounds.LeaderboardEventEndOfEventState()); break;
  }
}

Task<> MainElement::AnimateRanks() {
  animatingRanks = true;
  co_await miniLeaderboardView->AnimateChanges(Room().GetLatestLeaderboardSynced());
  animatingRanks = false;
}

}  // namespace lumaro
