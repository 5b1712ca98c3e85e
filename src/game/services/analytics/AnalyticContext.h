#pragma once
#include "core/prefs/PrefsStorage.h"
#include "core/time/Clock.h"
#include "game/services/analytics/EventStructure.h"

namespace lumaro {

// The context of model v2. It stamps each event with the app, the player, the session and the time.
class AnalyticContext final : public Object, public IEventContext {
 public:
  static constexpr const char* InstallIdKey = "analytics_install_id";

  AnalyticContext(std::string appId, std::string appVersion);

  void StartSession(Ptr<v2::AnalyticsSessionTO> session, Ptr<v2::AnalyticsClientTO> client,
                    Ptr<v2::AnalyticsServerTO> server);
  void StopSession() { StartSession(nullptr, nullptr, nullptr); }
  bool CanSend() const override { return bool(Session); }
  void ProcessParameters(const EventStructure& event) override;
  void Process(v2::AnalyticsEventBaseTO& baseEvent);  // stamps it
  std::string GetInstallId();                         // made when first asked for, and then kept on the device

  // Events share these, so they are replaced and never changed. All but the first are missing outside a session.
  const Ptr<v2::AnalyticsApplicationTO> Application;
  Ptr<v2::AnalyticsSessionTO> Session;
  Ptr<v2::AnalyticsClientTO> Client;
  Ptr<v2::AnalyticsServerTO> Server;

 private:
  Inject<IClock> clock;
  Inject<IPrefsStorage> prefs;
};

}  // namespace lumaro
