#pragma once
#include "logic/profile/BaseSubProfile.h"
#include "model/config/onboarding.h"
#include "model/vantor.model/onboarding.h"

namespace lumaro::logic {

// The counters of the tutorials. The content defines them.
class UserFtueCounters final : public Object {
 public:
  void OnInjected() override { data = EnsureRecord(profileTO->ftueCounters, profileTO->Root()); }

  const List<model::FtueCounterTO>& Counters() const { return data->Counters; }
  int GetCount(const config::FtueCounter* counter) const;  // 0 if it was never changed
  void ModifyCounter(config::FtueCounter& counter, int delta);
  void ClearCounter(const config::FtueCounter& counter);

 private:
  Inject<MyProfileTO> profileTO;
  Ptr<model::FtueCountersTO> data;
};

}  // namespace lumaro::logic
