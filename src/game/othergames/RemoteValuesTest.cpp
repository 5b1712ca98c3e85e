/*
 * Parses tests from JSON, filters stored allocations against database versions, and reads the
 * values that result.
 */
#include "game/othergames/RemoteValues.h"

#include <gtest/gtest.h>

#include "data/DrovikJson.h"
#include "game/services/remoteconfig/CMSABTesting.h"
#include "model/remoteconfig.h"

namespace lumaro {

namespace {

std::string Listed(const Allocations& allocations) {
  std::string text;
  for (const ABTestUserAllocation& allocation : allocations)
    text += Concat(allocation.abTestId, ":", allocation.variantId, " ");
  return text;
}

TEST(RemoteValues, AVariantCountsOnceItsContentIsThereAndGivesItsValues) {
  // A test with state 2 is running, and one with state 3 has ended.
  const auto tests = DrovikJson::Deserialize<remoteconfig::RemoteConfig>(R"({"abTests": [
    {"id": "values", "state": 2, "variants": [{"id": "A", "values": [{"key": "lives", "IntValue": 3}, {"key": "gems", "IntValue": 1}]}]},
    {"id": "content", "state": 2, "variants": [{"id": "A", "diffs": [{}]}, {"id": "B", "diffs": [{}], "values": [{"key": "lives", "IntValue": 5}]}]},
    {"id": "over", "state": 3, "variants": [{"id": "A", "values": [{"key": "gems", "IntValue": 9}]}]}]})");
  const Allocations stored = ConfigVersionUtils::GetAbTestUserAllocations("+values=A;content=A;over=A;unknown=A");
  // The version names no variant, so content:A is left out because it has diffs. The unknown test
  // is dropped, and the ended one stays.
  EXPECT_EQ(Listed(ABTestUserAllocationUtils::filterEffective(stored, {"1"}, *tests)), "values:A over:A ");
  const Allocations effective =
      ABTestUserAllocationUtils::filterEffective(stored, {"1+content=B", "2+content=A"}, *tests);
  // B comes from the first version, so it beats A from the second version and from the stored
  // allocations.
  EXPECT_EQ(Listed(effective), "content:B values:A over:A ");

  const RemoteValues values(*tests, effective);
  // The content test comes later in the list, so its 5 replaces the 3 for lives. The ended test's
  // 9 for gems is not used. The last result is 0 and not the default 1, because the key exists but
  // has no FloatValue.
  EXPECT_EQ(
      Join(
          {values.GetInt("lives", 0), values.GetInt("gems", 0), values.GetInt("other", 7), values.GetFloat("lives", 1)},
          " "),
      "5 1 7 0");
}

}  // namespace

}  // namespace lumaro
