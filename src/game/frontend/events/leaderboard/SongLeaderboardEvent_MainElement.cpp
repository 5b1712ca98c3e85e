#include "game/frontend/events/leaderboard/SongLeaderboardEvent_MainElement.h"

#include "core/time/FrameClock.h"
#include "engine/scene/RectTransform.h"
#include "engine/tween/Tweens.h"
#include "game/audio/NoxAudio.h"
#include "game/config/values/Gradients.h"
#include "game/frontend/ads/RewardedAdButton.h"
#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/frontend/events/leaderboard/LiveOpsLeaderboardEventsFrontEnd.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_AttemptsLeftElement.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_TimeDisplay.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventDataProvider.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventsClient.h"
#include "game/frontend/leaderboards/MiniLeaderboardView.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/services/actions/FtueTriggersSystem.h"
#include "game/services/ads/VideoAdShowHelper.h"
#include "game/text/SwayText.h"
#include "game/ui/images/EventHeaderElement.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/lists/Scrolling.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/GameCanvas.h"
#include "game/ui/widgets/Theme.h"
#include "game/ui/widgets/TimeElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/liveevents/EventCommands.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/sounds.h"
#include "model/vantor.model/events.h"

namespace lumaro {

using MainElement = SongLeaderboardEvent_MainElement;

static constexpr float kBeforeFirstRanks = 0.25f, kBeforeWaitForRanks = 0.3f;  // seconds
static constexpr int kOthersAtOnce = 500;  // how many players' new scores are shown in one step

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
  onTap(leaderboardBtn, [this] { return ShowLeaderboard(); });
  onTap(rewardsBtn, [=, this] { return frontEnd->ShowGachaRewardsDialog(&Event(), /*forceClaimAll=*/false); });
  onTap(playBtn, [=, this] { return frontEnd->PlayEventOrShowEnergyPopup(&Event(), energyElement); });
}

// The player has seen the changes on the full board, so the small board does not animate them.
Task<> MainElement::ShowLeaderboard() {
  co_await leaderboardEventsFrontEnd->OpenLeaderboard(&Event());
  if (miniLeaderboardView) miniLeaderboardView->ResetHasChangesState();
}

void MainElement::SetupForAnimateIn() {
  hasJustComeIn = true;
  const std::optional<Phase> before = shownPhase;
  Room().LoadPlayersDataIfRequired();
  UpdateState();
  if (before == Phase::joining && shownPhase == Phase::joining) PlayPhaseSound();
  if (IsInRoom(*shownPhase)) timeDisplay->TriggerOnEnterAudio();
  if (shownPhase == Phase::notJoined && !std::exchange(Room().UserSeenEventIntro, true)) firstIntro->PlayFromStart();
  const Ptr<config::CompactGradientTO>& banner = Event().Template().bannerGradient;
  const Color colour = banner ? ToGradient(*banner).Evaluate(1) : Color{1, 1, 1, 1};
  for (const Ref<Graphic>& graphic : bannerBottomColorables) graphic->SetTint(colour);
}

Task<> MainElement::ShowLastPlay(Ref<SeasonGainElement> seasonGain) {
  return liveOpsEventsFrontEnd->AnimateSeasonPassXp(As<RectTransform>(Placement()), seasonGain);
}

void MainElement::HandleAudioFocusStart() {
  EventElement::HandleAudioFocusStart();
  state->SetStateActive("hasAudioFocus", true);
}

void MainElement::HandleAudioFocusEnd() {
  EventElement::HandleAudioFocusEnd();
  state->SetStateActive("hasAudioFocus", false);
}

bool MainElement::IsOver() const { return liveOpsEvents->Find(&Event().BaseTemplate()) != BaseEvent().get(); }

// Updates the card when a dialog has closed, because the player may have changed something there.
void MainElement::OnUpdate() {
  if (!shownPhase || IsOver()) return;
  secondsEnding = FindPhase() == Phase::ending ? secondsEnding + FrameClock::Current().DeltaTime() : 0;
  const bool isCovered = uiCanvas->ShowingDialogs();
  if (std::exchange(wasCovered, isCovered) && !isCovered) UpdateState();
  if (isCovered) return;
  // The final ranks mostly come at once. The card would then shrink for one frame, and all cards below it would jump.
  const bool endsNow = secondsEnding > 0 && secondsEnding < kBeforeWaitForRanks;
  const bool isOutdated =
      FindPhase() != shownPhase || Event().GetSegmentIndexNow() != shownSegment || SpinsLeft(Event()) != shownSpins;
  if (isOutdated && !endsNow) UpdateState();
  if (interactionLocker->Locked()) return;
  leaderboardEventsFrontEnd->TryEndEventIfRequired(Event());
  Room().LoadPlayersDataIfRequired();
  Room().UpdateBotSimulation();
  if (IsInRoom(*shownPhase) && Room().LeaderboardOutOfDate() && rankAnimation.Done())
    rankAnimation = StartCoroutine(AnimateRanks());
}

MainElement::Phase MainElement::FindPhase() const {
  const logic::LiveOpsLeaderboardEvent& event = Event();
  const DateTime now = vantorTime->Timestamp();
  if (Room().IsJoining || Room().IsMatchMaking()) return Phase::joining;
  if (Room().IsEnding || event.CanEndLeaderboardNow()) return Phase::ending;
  if (event.InAnActiveLeaderboard())
    return event.CanPlayMore() ? Phase::joined
           : leaderboardEventsFrontEnd->IsTimeForAnotherAttempt(event)
               ? Phase::joined_playedAll
               : Phase::joined_cooloff;
  const int segment = event.GetSegmentIndexNow();
  if (segment != event.Data().leaderboardSegmentIndex && now < event.EventEndTime()) return Phase::notJoined;
  return segment + 1 >= int(event.Template().segments.size()) ? Phase::ended_lastSong : Phase::ended_moreSoon;
}

// The time that the room counts down to: the last moment to play, and then the final ranks.
DateTime MainElement::EndOfRoomPhase() const {
  const DateTime wrapUp = Event().LeaderboardWrapUpStartTime();
  return vantorTime->Timestamp() < wrapUp ? wrapUp : Event().Data().leaderboardEndTime();
}

void MainElement::UpdateState() {
  logic::LiveOpsLeaderboardEvent& event = Event();
  const Phase phase = FindPhase();
  const std::optional<Phase> before = std::exchange(shownPhase, phase);
  shownSegment = event.GetSegmentIndexNow();
  const DateTime segmentEnd = event.GetSegmentIndexEndTime(shownSegment);
  for (int each = 0; each <= int(Phase::ended_lastSong); ++each)
    state->SetStateActive(EnumName(Phase(each)), Phase(each) == phase);
  const bool canGetAttempt =
      event.Settings().extraAttemptCost || videoAdShowHelper->ReadyToWatchAdForSongLeaderboardEventExtraTurn(event);
  state->SetStateActive("inRoom", IsInRoom(phase));
  state->SetStateActive("canPlay", phase == Phase::joined || (phase == Phase::joined_playedAll && canGetAttempt));
  state->SetStateActive("showRefreshTimer", phase == Phase::notJoined || phase == Phase::ended_moreSoon);
  currentPhaseTimeLeft->InitialiseWithDebugOffset(segmentEnd);
  // A room that was joined late runs longer than the event, and its attempts still count.
  if (headerElement) headerElement->SetEndTimeDisplay(std::max(event.EventEndTime(), EndOfRoomPhase()));
  shownSpins = SpinsLeft(event);
  // After the final ranks, the wheel opens by itself.
  rewardsBtn->Owner()->SetActive(event.Template().gachaRewards && phase != Phase::ending);
  rewardsBtn->EnableAlertRooster(shownSpins > 0, shownSpins);
  state->SetStateActive("hasRewards", shownSpins > 0);
  state->SetStateActive("canBuyPlaylistBox", playlistBoxes->HasEligibleSongsToGive(event.Template()));
  const auto* segment = phase == Phase::notJoined ? event.GetSegmentNow() : nullptr;
  state->SetStateActive("notJoined_1song", segment && segment->beatmaps.size() < 2);
  state->SetStateActive("notJoined_2song", segment && segment->beatmaps.size() > 1);

  songElements.ResetIndex();
  if (phase == Phase::notJoined) PopulateSongs(shownSegment, /*canJoin=*/true);
  if (phase == Phase::ended_moreSoon) PopulateSongs(shownSegment + 1, /*canJoin=*/false);
  songElements.HideRemaining();
  playlistBox->UpdateBuyGachaState(event.Template());
  OfferTicketAd();
  if (IsInRoom(phase)) ShowRoom();
  if (before != phase) PlayPhaseSound();
  if (before && before != phase) OnPhaseChanged(*before);
}

void MainElement::OnPhaseChanged(Phase before) {
  const auto trigger = [this](const std::string& id) {
    if (!id.empty()) ftueTriggerDispatcher->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnTriggerableEntered, id));
  };
  if (before == Phase::joining && IsInRoom(*shownPhase)) {
    justJoinedAni->PlayFromStart();
    timeDisplay->TriggerOnEnterAudio();
    trigger(joinedFtueTrigger);
    StartCoroutine(ScrollIntoView());
  }
  const auto isInRoomOrEnding = [](Phase phase) { return IsInRoom(phase) || phase == Phase::ending; };
  if (isInRoomOrEnding(before) && !isInRoomOrEnding(*shownPhase)) trigger(endedFtueTrigger);
}

// After joining, the card is taller, and on a small screen its play button lies below the end of the list.
Task<> MainElement::ScrollIntoView() {
  co_await NextFrame();  // until then the layout has the card's old height
  auto* list = GetComponentInParent<ScrollView>();
  if (!list) co_return;
  const Vec2 position = GetNormalizedScrollPositionFor(*list, *As<RectTransform>(Placement()));
  ScrollTo(*list, position, Motion::kScreenIn.seconds);
}

void MainElement::PopulateSongs(int segmentIndex, bool canJoin) {
  if (segmentIndex >= int(Event().Template().segments.size())) return;
  std::vector<config::BeatmapTemplate*> songs;
  for (auto& set : Event().Template().segments[std::size_t(segmentIndex)].beatmaps) {
    if (!set.beatmap()) continue;
    songs.push_back(set.beatmap());
    songElements.GetNext()->Populate(
        Event(), set, canJoin, {this, [this](config::BeatmapTemplate& song) { PreviewSong(song); }});
  }
  SetCarouselSongs(songs);
}

// The tickets fly into the counter beside the wheel.
void MainElement::OfferTicketAd() {
  if (shownPhase == Phase::joining || shownPhase == Phase::ending) return videoAdsForTokensBtn->Offer({});
  const auto showTickets = [this](const Ref<logic::Transaction>& tickets) {
    coroutineRunner->StartCoroutine(leaderboardEventsFrontEnd->ShowTicketsAtWheel(&Event(), tickets));
  };
  leaderboardEventsFrontEnd->OfferTicketAd(*videoAdsForTokensBtn, Event(), {this, showTickets});
}

void MainElement::ShowRoom() {
  logic::LiveOpsLeaderboardEvent& event = Event();
  if (event.BestScoreInt() > 0) scoreText->SetLoc(event.BestScoreInt());
  else scoreText->SetLocalisedText("-");
  songInfoElement->Setup(*event.Data().leaderboardBeatmap());
  SetCarouselSongs({event.Data().leaderboardBeatmap()});
  timeDisplay->UpdateTime(event);
  energyElement->Set(event);
  miniLeaderboardView->Setup(Room().GetLatestLeaderboardUnSynced());
}

// ---- Sounds and ranks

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
  if (std::exchange(hasJustComeIn, false)) co_await Wait(kBeforeFirstRanks);
  while (Room().LeaderboardOutOfDate())
    co_await miniLeaderboardView->AnimateChanges(Room().GetNextLeaderboardSync(kOthersAtOnce));
}

}  // namespace lumaro
