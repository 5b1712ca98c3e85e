#pragma once
#include "game/othergames/RemoteValues.h"
#include "game/othergames/SessionEndAnalytics.h"
#include "game/services/analytics/Analytics.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/platform/VexorTime.h"

namespace lumaro {

class IAnalyticsSessionSettings {
 public:
  virtual ~IAnalyticsSessionSettings() = default;
  virtual bool PerfDataFlushOnPause() const = 0;
  virtual TimeSpan AnalyticsNewSessionInterval() const = 0;  // a pause of this length or more ends the session
};

template <class TDetails>
class IAnalyticsSessionBindings {
 public:
  virtual ~IAnalyticsSessionBindings() = default;
  virtual void FlushPerfData() = 0;
  virtual List<cms::model::ConfigVersion> GetConfigVersions() = 0;
  virtual TDetails CreateSessionDetails() = 0;
};

// Creates the commands that count the session in the player's profile.
template <class TDetails>
class IAnalyticsSessionAuditCommands {
 public:
  virtual ~IAnalyticsSessionAuditCommands() = default;
  virtual void OnAnalyticsSessionStarting() = 0;
  virtual bool CanNewAnalyticsSession(const TDetails& sessionDetails) = 0;
  virtual void NewAnalyticsSession(const TDetails& sessionDetails) = 0;
};

// Runs the sessions of event model v3. The app starts the first session. After a long pause of the app, the next one
// starts automatically. A container must inject this object. Its analytics run from the container's initialisation to
// its end.
template <class TDetails, class TStats>
class AnalyticsSessionLifecycle final : public Object, public IDiInitializedHandler, public IDiDestroyedHandler {
 public:
  struct Parts {
    Ref<IAnalyticsSessionSettings> settings;
    Ref<IAnalyticsSessionBindings<TDetails>> bindings;
    Ref<IAnalyticsSessionAuditCommands<TDetails>> commands;
    Ref<Analytics> analytics;
    Ref<ModelV3::AnalyticContext> context;  // the context of `analytics`
    Ref<logic::VexorPlayerData> vexorPlayerData;
    Ref<SessionEndAnalytics<TStats>> sessionEndAnalytics;
    Ref<logic::IVexorTime> clientTime;
    Ref<RemoteValues> remoteValues;
    Ref<IClock> clock;
  };

  explicit AnalyticsSessionLifecycle(Parts given) : parts(std::move(given)) {}

  // If the command is refused, only logs it and keeps the current session.
  void StartSession() {
    parts.clientTime->SetExecutionTimestamp(logic::VexorTime::GetDrovikSafeTime(parts.clock->Now()));
    parts.commands->OnAnalyticsSessionStarting();
    const TDetails details = parts.bindings->CreateSessionDetails();
    if (!parts.commands->CanNewAnalyticsSession(details)) {
      Logger::InfoCh(kAnalyticsChannel, "Cannot start session (probably already started)");
      return;
    }
    const logic::VexorPlayerData& player = *parts.vexorPlayerData;
    if (player.Clide().empty()) {
      Logger::InfoCh(kAnalyticsChannel, "Cannot start session with no clide");
      return;
    }
    parts.commands->NewAnalyticsSession(details);
    auto session = New<v3::Session>();
    session->number = player.SessionCount();
    session->set_session_time(player.SessionStartedTime());
    parts.context->StartSession(
        session, player.Clide(), parts.bindings->GetConfigVersions(), parts.remoteValues->AbTestUserAllocations);
    parts.sessionEndAnalytics->EndPreviousSession();
    sessionStarted = true;
  }

  void StopSession() {
    if (!std::exchange(sessionStarted, false)) return;
    parts.context->StopSession();
    parts.bindings->FlushPerfData();
  }

  void OnDiInitialized() override {
    parts.analytics->Start();
    pauseResumeOrRestartEvent->Add(this, &AnalyticsSessionLifecycle::OnPauseResumeOrRestartEvent);
  }

  void OnDiDestroyed() override {
    if (pauseResumeOrRestartEvent)
      pauseResumeOrRestartEvent->Remove(this, &AnalyticsSessionLifecycle::OnPauseResumeOrRestartEvent);
    StopSession();
    parts.analytics->Stop();
  }

 private:
  void OnPauseResumeOrRestartEvent(const AppLifeCycle::PauseResumeOrRestartEvent& message) {
    if (std::exchange(currentState, message.Action) == message.Action) return;
    if (message.Action == PauseResumeOrRestart::Paused) OnPaused();
    const bool endsSession = message.TimeTaken >= parts.settings->AnalyticsNewSessionInterval();
    if (message.Action == PauseResumeOrRestart::Resumed && endsSession) StartSession();
  }

  void OnPaused() {
    parts.analytics->Flush();
    if (parts.settings->PerfDataFlushOnPause()) parts.bindings->FlushPerfData();
  }

  Inject<Signal<AppLifeCycle::PauseResumeOrRestartEvent>> pauseResumeOrRestartEvent;
  const Parts parts;
  PauseResumeOrRestart currentState = PauseResumeOrRestart::Resumed;
  bool sessionStarted = false;
};

}  // namespace lumaro
