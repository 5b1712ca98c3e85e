#include "game/app/events/AutoSignalDetach.h"

#include "game/app/GameObjectUtils.h"

namespace lumaro {

AutoSignalDetach& AutoSignalDetach::Get(SceneObject& go) { return *AddMissingComponent<AutoSignalDetach>(go); }

void AutoSignalDetach::RemoveInfo(const SignalInfo& info) {
  for (std::size_t i = signals.size(); i-- > 0;) {
    if (signals[i] != info) continue;
    info.Remove();
    signals.erase(signals.begin() + i);
  }
}

void AutoSignalDetach::RemoveAll() {
  for (std::size_t i = signals.size(); i-- > 0;) signals[i].Remove();
  signals.clear();
}

}  // namespace lumaro
