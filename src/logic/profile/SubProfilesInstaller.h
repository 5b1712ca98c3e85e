#pragma once
#include "logic/profile/BaseSubProfile.h"

namespace lumaro::logic {

// Binds the parts of the profile that are in its list of sub-profiles. Every session uses it to create missing records,
// always in this order.
class SubProfilesInstaller final : public Object {
 public:
  template <class T> void Bind(DiContainer& container) {
    container.Bind<T>();
    ensures.push_back([](DiContainer& rules) { rules.Resolve<T>()->EnsureDataExists(); });
  }
  void EnsureDataExists(DiContainer& container) const {
    for (auto ensure : ensures) ensure(container);
  }

 private:
  std::vector<void (*)(DiContainer& rules)> ensures;
};

}  // namespace lumaro::logic
