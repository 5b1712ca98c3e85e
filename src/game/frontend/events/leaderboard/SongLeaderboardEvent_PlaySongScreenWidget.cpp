#include "game/frontend/events/leaderboard/SongLeaderboardEvent_PlaySongScreenWidget.h"

#include "game/app/events/AutoDetach.h"
#include "game/config/values/Gradients.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_AttemptsLeftElement.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_TimeDisplay.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/images/StreamedPicture.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/shapes/GradientCore.h"
#include "game/ui/widgets/TimeElement.h"
#include "logic/liveevents/EventCommands.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/utilities/VantorTime.h"

namespace lumaro {

using Widget = SongLeaderboardEvent_PlaySongScreenWidget;

void Widget::OnInjected() {
  BasePlaySongScreenEventWidget::OnInjected();
  const auto onChanged = [this](const logic::ShowdownStateChanged&) {
    if (leaderboardEvent) UpdateState(GetCurrentState());
  };
  AutoSignalDetach::Add(*stateChangedListener, {this, onChanged}, *this);
}

void Widget::Setup(logic::LiveOpsEvent& event) {
  leaderboardEvent = As<logic::LiveOpsLeaderboardEvent>(&event);
  UpdateState(GetCurrentState());
}

void Widget::OnUpdate() {
  if (leaderboardEvent && GetCurrentState() != currentState) UpdateState(GetCurrentState());
}

std::string_view Widget::GetCurrentState() const {
  const logic::LiveOpsLeaderboardEvent& event = *leaderboardEvent;
  const DateTime now = vantorTime->Timestamp();
  const int segment = event.GetSegmentIndexNow();
  const std::string_view untilNext = segment + 1 >= int(event.Template().segments.size()) ? "complete" : "waiting";
  if (event.GetSegmentIndexEndTime(segment) < now) return "complete";
  if (segment != event.Data().leaderboardSegmentIndex) return segment == 0 ? "started" : "activeNoAttempts";
  if (!event.InAnActiveLeaderboard() || now > event.LeaderboardWrapUpStartTime()) return untilNext;
  return "activeWithAttempts";
}

void Widget::UpdateState(std::string_view newState) {
  const logic::LiveOpsLeaderboardEvent& event = *leaderboardEvent;
  currentState = newState;
  for (std::string_view each : {"started", "complete", "activeNoAttempts", "activeWithAttempts", "waiting"})
    states->SetStateActive(each, each == newState);
  ticketCount->SetLoc(
      SwayLang::GetTranslator(ticketCountLoc).Bind("amount", userCurrencies->GetActualValue(event.TicketCurrency())));
  segmentTimer->InitialiseWithDebugOffset(event.GetSegmentIndexEndTime(event.GetSegmentIndexNow()));
  if (bannerImage && event.Template().bannerImage) bannerImage->Load(event.Template().bannerImage);
  if (bannerGradient && event.Template().bannerGradient)
    bannerGradient->SetGradient(ToGradient(*event.Template().bannerGradient));
  currentLeaderboardTimer->UpdateTime(*leaderboardEvent);
  attemptsLeft->Set(event);
  const bool canJoin = newState == "started" || newState == "activeNoAttempts";
  btn->EnableAlertRooster(canJoin || SpinsLeft(event) > 0, SpinsLeft(event));
}

void Widget::OnBtnClicked() { coroutineRunner->StartCoroutine(mainMenuController->StartEventsFlow()); }

}  // namespace lumaro
