/*
 * Stamps analytics events with the time, session and application of the player and dispatches them
 * as logic events. One Track overload fills in an event that the caller made, the other builds a
 * v2 record from a type and its attributes and leaves the common part to PopulateBaseEvent. Both
 * return at once while Enabled is false, which OnInjected decides.
 */
#include "logic/analytics/VexorAnalyticsAsEvents.h"

#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/Text.h"
#include "logic/platform/VexorEnvironment.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/platform/VexorTime.h"
#include "model/analytics.model.v2.h"

namespace lumaro::logic {

void VexorAnalyticsAsEvents::OnInjected() {
  Enabled = VexorEnvironment::IsInServerBuild() || VexorEnvironment::IsDebug();
}

void VexorAnalyticsAsEvents::Track(Ref<VexorAnalyticEvent> event) {
  if (!Enabled) return;
  // These assignments replace whatever the caller had put in the same fields.
  event->EventTime = time->ExecutionTimestamp();
  event->SessionId = playerData->SessionGuid();
  event->SessionStartTime = playerData->SessionStartedTime();
  event->SessionNumber = playerData->SessionCount();
  event->AppId = playerData->AppId();
  event->AppVersion = playerData->ClientVersion();
  event->InstallId = playerData->InstallId();
  events->Dispatch(*event);
}

void VexorAnalyticsAsEvents::Track(std::string eventType,
                                   Ptr<analytics::model::v2::AnalyticsEventAttributesTO> attributes) {
  if (!Enabled) return;
  auto event = New<analytics::model::v2::AnalyticsEventStaticTO>(gameConfig->Root());
  // The type must be set before PopulateBaseEvent runs, because that method compares it to decide
  // on the install id.
  event->event_type = std::move(eventType);
  event->attributes = std::move(attributes);
  PopulateBaseEvent(*event);
  events->Dispatch(*event);
}

void VexorAnalyticsAsEvents::PopulateBaseEvent(analytics::model::v2::AnalyticsEventBaseTO& event) const {
  namespace v2 = analytics::model::v2;
  DrovikRoot& root = gameConfig->Root();
  event.event_id = NewGuidText();
  event.event_version = "2.0";
  event.set_event_time(time->ExecutionTimestamp());

  event.session = New<v2::AnalyticsSessionTO>(root);
  event.session->number = playerData->SessionCount();
  event.session->set_start_time(playerData->SessionStartedTime());

  event.client = New<v2::AnalyticsClientTO>(root);
  event.client->clide = playerData->Clide();

  event.server = New<v2::AnalyticsServerTO>(root);
  event.server->config_versions = New<v2::AnalyticsConfigVersionsTO>(root);
  event.server->config_versions->game_config = gameConfig->version;

  event.application = New<v2::AnalyticsApplicationTO>(root);
  event.application->app_id = playerData->AppId();
  event.application->app_version = playerData->ClientVersion();
  // Just the session start carries the install id in this format, while the other Track overload
  // sets it on every event it dispatches.
  if (event.event_type == AnalyticsNames::Event_SessionStart) event.application->install_id = playerData->InstallId();
}

}  // namespace lumaro::logic
