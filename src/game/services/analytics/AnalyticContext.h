#pragma once
#include "core/storage/PrefsStorage.h"
#include "core/time/Clock.h"
#include "game/services/analytics/EventStructure.h"

namespace lumaro {

// The context of event model v2. It adds the app, the player, the session and the time to each event.
class AnalyticContext final : public Object, public IEventContext {
 public:
  static constexpr const char* InstallIdKey = "analytics_install_id";

  AnalyticContext(std::string appId, std::string appVersion);

  void StartSession(Ptr<v2::AnalyticsSessionTO> session, Ptr<v2::AnalyticsClientTO> client,
                    Ptr<v2::AnalyticsServerTO> server);
  void StopSession() { StartSession(nullptr, nullptr, nullptr); }
  bool CanSend() const override { return bool(Session); }
  void ProcessParameters(const EventStructure& event) override;
  void Process(v2::AnalyticsEventBaseTO& baseEvent);  // adds the data to the event
  std::string GetInstallId();                         // created at the first call, and then kept on the device

  // Events share these records, so replace them instead of changing them. Outside a session, only the first one exists.
  const Ptr<v2::AnalyticsApplicationTO> Application;
  Ptr<v2::AnalyticsSessionTO> Session;
  Ptr<v2::AnalyticsClientTO> Client;
  Ptr<v2::AnalyticsServerTO> Server;

 private:
  Inject<IClock> clock;
  Inject<IPrefsStorage> prefs;
};

}  // namespace lumaro
