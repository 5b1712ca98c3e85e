#pragma once
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/platform/Commands.h"
#include "model/vantor.commands/events.h"

namespace lumaro::logic {

class IVexorEventDispatcher;
class LiveOpsEventSchedules;
class UserLiveOpsEvents;
class UserRoosters;

struct EventStartedEvent {
  Ref<LiveOpsEvent> Event;
};
struct EventEndedEvent {
  Ref<LiveOpsEvent> Event;
};

// The game starts and ends events by itself, as their schedule says.
class LiveOpsEvent_Start_VexorAuditCmd final : public AuditCommand<commands::LiveOpsEvent_Start_VexorAudit> {
 public:
  VexorResult Execute(const commands::LiveOpsEvent_Start_VexorAudit& audit) override;

 private:
  Inject<GameConfig> gameConfig;
  Inject<IVexorEventDispatcher> dispatcher;
  Inject<LiveOpsEventSchedules> schedules;
  Inject<UserLiveOpsEvents> events;
  Inject<UserRoosters> roosters;
  Inject<VantorTime> time;
};

class LiveOpsEvent_End_VexorAuditCmd final : public AuditCommand<commands::LiveOpsEvent_End_VexorAudit> {
 public:
  VexorResult Execute(const commands::LiveOpsEvent_End_VexorAudit& audit) override;

 private:
  Inject<IVexorEventDispatcher> dispatcher;
  Inject<LiveOpsEventSchedules> schedules;
  Inject<UserLiveOpsEvents> events;
  Inject<UserRoosters> roosters;
  Inject<VantorTime> time;
};

}  // namespace lumaro::logic
