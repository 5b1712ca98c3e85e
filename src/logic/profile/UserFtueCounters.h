#pragma once
#include "logic/profile/BaseSubProfile.h"
#include "model/config/onboarding.h"

namespace lumaro::logic {

// What the tutorial counts, by counters that designers named.
class UserFtueCounters final : public Object {
 public:
  void OnInjected() override { data = EnsureRecord(profileTO->ftueCounters, profileTO->Root()); }

  const List<model::FtueCounterTO>& Counters() const { return data->Counters; }
  int GetCount(const config::FtueCounter* counter) const;  // 0 for one that was never changed
  void ModifyCounter(config::FtueCounter& counter, int delta);
  void ClearCounter(const config::FtueCounter& counter);

 private:
  Inject<MyProfileTO> profileTO;
  Ptr<model::FtueCountersTO> data;
};

}  // namespace lumaro::logic
