#include "logic/liveevents/commands/LiveOpsEventCommands.h"

#include "logic/liveevents/LiveOpsEventSchedules.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/Require.h"
#include "logic/profile/UserRoosters.h"
#include "model/vantor.commands/events.h"

namespace lumaro::logic {

VexorResult LiveOpsEvent_Start_VexorAuditCmd::Execute(const commands::LiveOpsEvent_Start_VexorAudit& audit) {
  const BaseLiveOpsEventTemplate* wanted = audit.eventToStart();
  Require(wanted, ErrorCodes::NullRef, "Event game template is null in LiveOpsEvent_Start_VexorAudit");
  std::optional<LiveOpsEventStartAndEnd> window;
  for (const LiveOpsEventStartAndEnd& game : schedules->CalculateAllGamesAtTime(time->Timestamp()))
    if (game.Game == wanted) window = game;
  Require(window, ErrorCodes::LiveOpsEvent_InvalidGameToStart, "Event game ", wanted->idLabel,
          " is not qualified to start at this time. ", time->Timestamp().ToString());
  if (const LiveOpsEvent* running = events->Find(wanted))
    return VexorResult::CreateFail(
        ErrorCodes::LiveOpsEvent_InvalidGameToStart,
        Concat("Event game ", wanted->idLabel,
               " can not be started because there is another game (with same template) ending at ",
               running->EventEndTime().ToString()));

  Ptr<model::BaseLiveOpsEventTO> record = FindLiveOpsEventKind(wanted)->CreateBlankDataTO(events->Data().Root());
  record->game_id = wanted->id;
  record->set_startTime(window->StartTime);
  record->set_endTime(window->EndTime);
  LiveOpsEvent& event = events->Cmd_Add(record);
  event.Cmd_EventStarted();
  dispatcher->Dispatch(EventStartedEvent{&event});
  roosters->Cmd_Add(event.GetStartedRoosterQuery());
  return VexorResult::CreateSuccess();
}

VexorResult LiveOpsEvent_End_VexorAuditCmd::Execute(const commands::LiveOpsEvent_End_VexorAudit& audit) {
  const BaseLiveOpsEventTemplate* wanted = audit.eventToEnd();
  Require(wanted, ErrorCodes::NullRef, "Event game template is null in LiveOpsEvent_End_VexorAudit");
  Ref<LiveOpsEvent> event = events->Find(wanted);
  Require(
      event, ErrorCodes::LiveOpsEvent_End_GameNotActive, "Tried to end event but it is not active ", wanted->idLabel);
  DateTime end = event->EventEndTime();
  Require(time->Timestamp() >= end, ErrorCodes::LiveOpsEvent_InvalidGameToEnd, "Event game ", wanted->idLabel,
          " ending @ ", end.ToString(), " is not qualified to end at this time. ", time->Timestamp().ToString());
  event->Cmd_EventEnded();
  roosters->Cmd_MarkSeen(event->GetCompleteNotSeenRoosterQuery());
  roosters->Cmd_MarkSeen(event->GetStartedRoosterQuery());
  events->Cmd_Remove(event);
  schedules->Cmd_RememberEnded(event->BaseData());
  events->Data().set_lastEndedUtcTime(end);  // all events that ended before it are over too
  events->Data().set_lastEndedLocalTime(end + time->OffsetFromUTC());
  dispatcher->Dispatch(EventEndedEvent{event});
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
