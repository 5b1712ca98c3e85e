/*
 * Builds a group with two A/B tests and checks its lock, the chosen variant and the allocations.
 * One test has variants and is for all players. The other has none and is for new players, so it
 * covers both reasons for leaving a test out.
 */
#include "engine/ui/Dropdown.h"
#include "game/devtools/abtests/ABTestItem.h"
#include "game/devtools/abtests/ABTestItemGroup.h"
#include "game/frontend/rewards/RewardsGameForTests.h"
#include "model/cms.model.h"

namespace lumaro {

using ABTestItemsTest = RewardsTest;

TEST_F(ABTestItemsTest, OnlyATestWithVariantsGivesAnAllocation) {
  auto abTest = [](const char* id, cms::model::ABTestTarget target, std::vector<const char*> variants) {
    auto made = New<cms::model::ABTest>();
    made->id = id;
    made->targetType = target;
    for (const char* variant : variants) {
      const auto row = New<cms::model::ABTestVariant>();
      row->id = variant;
      made->variants.Add(row);
    }
    return Ptr<cms::model::ABTest>(made);
  };
  auto* group = Build("Managed/abtests/Group").GetComponent<ABTestItemGroup>();
  group->Setup({abTest("prices", cms::model::ABTestTarget::ABTestAllUsers, {"control", "cheap"}),
                abTest("empty", cms::model::ABTestTarget::ABTestNewUsers, {})},
               /*isNewUser=*/false);
  Wait(0.1f);
  const auto& items = group->ABTestItems();
  ASSERT_EQ(items.size(), 2u);
  // Each of the two items shows its own lock while the group is off.
  EXPECT_EQ(FindAll("Lock").size(), 2u) << "the group starts off";
  group->Toggle()->SetIsOn(true);
  EXPECT_TRUE(FindAll("Lock").empty());

  // Index 1 is the second variant, "cheap"; Setup had selected "control" at index 0.
  items[0]->Owner()->GetComponentsInChildren<Dropdown>().at(0)->SetValue(1);
  EXPECT_TRUE(items[0]->CanChangeABTest());
  EXPECT_EQ(items[0]->ToAllocation()->variantId, "cheap");
  EXPECT_FALSE(items[1]->CanChangeABTest()) << "it is for new players";
  EXPECT_FALSE(items[1]->ToAllocation());
}

}  // namespace lumaro
