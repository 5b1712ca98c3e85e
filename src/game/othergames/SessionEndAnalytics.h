#pragma once
#include <filesystem>

#include "core/storage/Files.h"
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "game/app/contexts/PauseResumeOrRestartEvent.h"
#include "game/othergames/AnalyticContextV3.h"
#include "game/services/analytics/AnalyticsLoggerManager.h"

namespace lumaro {

template <class TEvent>
class ISessionEndBindings {
 public:
  virtual ~ISessionEndBindings() = default;
  virtual Ptr<TEvent> CreateSessionEndEvent() = 0;
};

// Stores the event for the current session's end in a file, with the time of the last pause. The system may end an app
// in the background, so the event is sent when the next session starts. If the file cannot be read or written, only a
// log line is written. A container must inject this object, so that it learns of pauses.
template <class TEvent>
class SessionEndAnalytics final : public Object, public IDiInitializedHandler {
 public:
  struct Parts {
    Ref<ISessionEndBindings<TEvent>> bindings;
    Ref<ModelV3::AnalyticContext> context;
    Ref<IAnalyticsLogger> analyticsLogger;
    Ref<IClock> clock;
    std::string savePath;  // a folder
  };

  explicit SessionEndAnalytics(Parts given) : parts(std::move(given)), file(parts.savePath + "/session") {
    SessionEndEvent = Load();
  }

  Ptr<TEvent> SessionEndEvent;  // null before the first session on this device

  // Sends the stored event, and stores a new one for the current session.
  void EndPreviousSession() {
    if (SessionEndEvent && !SessionEndEvent->clide.empty()) {
      Logger::InfoCh(kAnalyticsChannel, "EndingPrevious Session", SessionEndEvent->event_uuid);
      parts.analyticsLogger->LogEvent(SessionEndEvent);
    } else {
      Logger::InfoCh(kAnalyticsChannel, "No session or clide empty, cannot end");
    }
    NewSessionEnd();
    Save();
  }

  void NewSessionEnd() {
    SessionEndEvent = parts.bindings->CreateSessionEndEvent();
    parts.context->ProcessParameters(SessionEndEvent);
  }

  Ptr<TEvent> Load() const {
    try {
      if (std::filesystem::file_size(file) > kLargestFile) throw Error("The file is too large");
      return As<TEvent>(FromBytes<v3::AnalyticsEventBaseTO>(ReadFile(file).value()).get());
    } catch (const std::exception& failure) {
      Logger::InfoCh(kAnalyticsChannel, "Failed to load previous session data", failure.what());
      return nullptr;
    }
  }

  void Save() {
    if (!SessionEndEvent) return;
    SessionEndEvent->set_event_time(parts.clock->Now());
    try {
      WriteFile(file, ToBytes(*SessionEndEvent));
    } catch (const std::exception& failure) {
      Logger::InfoCh(kAnalyticsChannel, "Failed to save previous session data", failure.what());
    }
  }

  void OnDiInitialized() override {
    pauseResumeOrRestartEvent->Add(this, &SessionEndAnalytics::OnPauseResumeOrRestartEvent);
  }

 private:
  static constexpr std::uintmax_t kLargestFile = 256 * 1024;  // bytes

  void OnPauseResumeOrRestartEvent(const AppLifeCycle::PauseResumeOrRestartEvent& message) {
    if (message.Action == PauseResumeOrRestart::Paused) Save();
  }

  Inject<Signal<AppLifeCycle::PauseResumeOrRestartEvent>> pauseResumeOrRestartEvent;
  const Parts parts;
  const std::string file;
};

}  // namespace lumaro
