#include "game/services/analytics/AnalyticContext.h"

#include "core/random/QVRandom.h"
#include "data/ProtoInput.h"
#include "logic/platform/Text.h"
#include "model/analytics.model.v2.h"

namespace lumaro {

AnalyticContext::AnalyticContext(std::string appId, std::string appVersion)
    : Application(New<v2::AnalyticsApplicationTO>()) {
  Application->app_id = std::move(appId);
  Application->app_version = std::move(appVersion);
}

void AnalyticContext::StartSession(Ptr<v2::AnalyticsSessionTO> session, Ptr<v2::AnalyticsClientTO> client,
                                   Ptr<v2::AnalyticsServerTO> server) {
  Session = std::move(session);
  Client = std::move(client);
  Server = std::move(server);
}

void AnalyticContext::ProcessParameters(const EventStructure& event) {
  if (auto* own = event.Is<v2::AnalyticsEventBaseTO>()) Process(*own);
}

void AnalyticContext::Process(v2::AnalyticsEventBaseTO& baseEvent) {
  baseEvent.event_id = logic::NewGuidText();
  baseEvent.event_version = "2.0";
  baseEvent.set_event_time(clock->Now());
  baseEvent.application = Application;
  baseEvent.session = Session;
  baseEvent.client = Client;
  baseEvent.server = Server;
  if (!As<v2::AnalyticsEventSessionStartTO>(&baseEvent)) return;
  // A copy, because other events of the batch must not contain the installation's id.
  baseEvent.application = DeepCopy(*Application);
  baseEvent.application->install_id = GetInstallId();
}

std::string AnalyticContext::GetInstallId() {
  std::string id = prefs->GetString(InstallIdKey, "");
  if (!id.empty()) return id;
  id = Concat(clock->Now().UnixMilliseconds(), "-", QVRandom::Shared().Range(10'000'000, 100'000'000));
  prefs->SetString(InstallIdKey, id);
  return id;
}

}  // namespace lumaro
