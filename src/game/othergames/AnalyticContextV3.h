#pragma once
#include "core/time/Clock.h"
#include "game/services/analytics/EventStructure.h"
#include "model/analytics.model.v3.h"
#include "model/cms.model.h"

namespace lumaro::ModelV3 {

// The context of event model v3. It adds the player, the session, the content's versions and the time to each event.
class AnalyticContext final : public Object, public IEventContext {
 public:
  AnalyticContext(std::string appVersion, Ref<IClock> eventClock);

  void StartSession(Ptr<v3::Session> session, std::string clide, List<cms::model::ConfigVersion> configVersions,
                    List<cms::model::ABTestUserAllocation> allocations);
  void StopSession();  // keeps the platform, the versions and the A/B tests
  bool CanSend() const override { return bool(TO->session); }
  void ProcessParameters(const EventStructure& event) override;
  void Process(v3::AnalyticsEventBaseTO& baseEvent) const;

  Ptr<v3::AnalyticsContextTO> TO = New<v3::AnalyticsContextTO>();

 private:
  const Ref<IClock> clock;
};

// Describes the device for event model v3.
struct AnalyticsUtils {
  static v3::Platform Platform();
  static Ptr<v3::Network> Network();
  static std::string GetModel();
  static std::string GetOsVersion();
};

}  // namespace lumaro::ModelV3
