#pragma once
#include "core/objects/Inject.h"
#include "logic/platform/VexorTime.h"

namespace lumaro::logic {

// Stores when data was last refreshed, and how long it stays valid.
class IOnDemandIntervalRefreshDataProvider {
 public:
  virtual ~IOnDemandIntervalRefreshDataProvider() = default;
  virtual TimeSpan RefreshPeriod() const = 0;
  virtual DateTime GetLastRefreshedTime() const = 0;
  virtual void SetLastRefreshedTime(DateTime time) = 0;
};

// For data that is refreshed at the next request after its period has passed. The provider must live longer than this
// object.
class VexorOnDemandIntervalRefreshModule final : public Object {
 public:
  explicit VexorOnDemandIntervalRefreshModule(IOnDemandIntervalRefreshDataProvider& provider) : provider(provider) {}

  bool ShouldRefreshAt(DateTime serverTime) const {
    return serverTime > provider.GetLastRefreshedTime() + provider.RefreshPeriod();
  }
  bool ShouldRefreshNow() const { return ShouldRefreshAt(time->ExecutionTimestamp()); }
  void OnRefreshed() { provider.SetLastRefreshedTime(time->ExecutionTimestamp()); }

 private:
  IOnDemandIntervalRefreshDataProvider& provider;
  Inject<IVexorTime> time;
};

}  // namespace lumaro::logic
