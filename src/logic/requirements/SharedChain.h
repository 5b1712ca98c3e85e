#pragma once
#include <algorithm>
#include <vector>

namespace lumaro::logic {

// Returns a requirement, the one that it shares, and so on. Each is returned once, even if the chain refers back to
// itself.
template <class TRequirement> std::vector<TRequirement*> SharedChain(TRequirement* requirement) {
  std::vector<TRequirement*> chain;
  while (requirement && std::ranges::find(chain, requirement) == chain.end()) {
    chain.push_back(requirement);
    requirement = requirement->sharedRequirement();
  }
  return chain;
}

}  // namespace lumaro::logic
