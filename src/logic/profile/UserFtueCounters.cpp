#include "logic/profile/UserFtueCounters.h"

#include "model/vantor.model/onboarding.h"

namespace lumaro::logic {

int UserFtueCounters::GetCount(const config::FtueCounter* counter) const {
  for (auto& entry : data->Counters)
    if (counter && entry.Counter_id == counter->id) return entry.Value;
  return 0;
}

void UserFtueCounters::ModifyCounter(config::FtueCounter& counter, int delta) {
  for (auto& entry : data->Counters)
    if (entry.Counter_id == counter.id) {
      entry.Value += delta;
      return;
    }
  auto entry = New<model::FtueCounterTO>(data->Root());
  entry->Counter_id = counter.id;
  entry->Value = delta;
  data->Counters.Add(entry);
}

void UserFtueCounters::ClearCounter(const config::FtueCounter& counter) {
  for (std::size_t i = data->Counters.size(); i-- > 0;)
    if (data->Counters[i].Counter_id == counter.id) data->Counters.RemoveAt(i);
}

}  // namespace lumaro::logic
