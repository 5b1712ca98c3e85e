/*
 * Decides which test allocations are in effect and collects the values of their variants.
 * filterEffective keeps at most one allocation for each test, and its result can be passed to
 * RemoteValues, which stores values by key for running tests only.
 */
#include "game/othergames/RemoteValues.h"

#include "game/services/remoteconfig/CMSABTesting.h"
#include "model/remoteconfig.h"

namespace lumaro {

using cms::model::ABTestVariant;

// Both ids must match, because different tests may use the same variant id.
static bool Names(const ABTestUserAllocation& allocation, const ABTest& test, const ABTestVariant& variant) {
  return allocation.abTestId == test.id && allocation.variantId == variant.id;
}

static const ABTestVariant* AllocatedVariant(const ABTest& test, const Allocations& allocations) {
  for (const ABTestVariant& variant : test.variants)
    for (const ABTestUserAllocation& allocation : allocations)
      if (Names(allocation, test, variant)) return &variant;
  return nullptr;
}

RemoteValues::RemoteValues(const remoteconfig::RemoteConfig& remoteConfig, Allocations userAllocations)
    : Version(remoteConfig.version), AbTestUserAllocations(std::move(userAllocations)) {
  for (const ABTest& test : remoteConfig.abTests) {
    // Reads the member, because userAllocations has already been moved from.
    const ABTestVariant* variant = AllocatedVariant(test, AbTestUserAllocations);
    if (!variant || test.state != cms::model::ABTestState::ABTestRunning) continue;
    for (KeyValue& value : variant->values) KeyValues[value.key] = &value;
  }
}

static bool HasOnlyValues(const ABTestUserAllocation& allocation, const remoteconfig::RemoteConfig& tests) {
  const ABTest* test = tests.GetAbTestById(allocation.abTestId);
  // An unknown test or variant counts as not ready, so a request for it is dropped.
  if (!test) return false;
  for (const ABTestVariant& variant : test->variants)
    if (Names(allocation, *test, variant)) return variant.diffs.empty();
  return false;
}

Allocations ABTestUserAllocationUtils::filterEffective(
    const Allocations& requestedAllocations, const std::vector<std::string>& configVersions,
    const remoteconfig::RemoteConfig& tests) {
  Allocations effective;
  OrderedSet<std::string> settled;
  // Versions are read before the requests. The first allocation found for a test settles it, so a
  // later version or a request cannot replace it.
  for (const std::string& version : configVersions)
    for (ABTestUserAllocation& allocation : ConfigVersionUtils::GetAbTestUserAllocations(version))
      if (settled.Add(allocation.abTestId)) effective.Add(&allocation);
  // The state of the test is not checked here, so an ended test can remain in the list. The
  // constructor skips its values.
  for (ABTestUserAllocation& allocation : requestedAllocations)
    if (HasOnlyValues(allocation, tests) && settled.Add(allocation.abTestId)) effective.Add(&allocation);
  return effective;
}

}  // namespace lumaro
