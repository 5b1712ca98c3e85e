#include "game/robot/GameForTests.h"
#include "game/text/RequirementLangSystem.h"

namespace lumaro {

namespace {

using RequirementLangSystemTest = GameTest;

TEST_F(RequirementLangSystemTest, SaysWhatIsLacking) {
  auto& content = Ask<config::GameConfig>();
  auto around = New<config::ShowTutorialPopupAction>(content.Root());  // any record that refers to a text will do
  around->text_id = "lacks";
  auto say = [&](Ptr<config::RequirementItem> item) {
    auto requirement = New<config::RequirementTemplate>(content.Root());
    requirement->requirements.Add(item);
    return Ask<RequirementLangSystem>().GetString(around->text(), requirement.get());
  };
  auto stars = New<config::RequireStarMilestone>(content.Root());
  stars->comparer = config::ComparisonOperator::GreaterThanOrEqual;
  EXPECT_EQ(say(stars), "") << "it is met";
  stars->orExactStarCount = 40;
  EXPECT_EQ(say(stars), "Not yet. Earn at least 40 stars.");
  auto all = New<config::RequireAllOf>(content.Root());
  all->allRequirements.Add(stars);
  EXPECT_EQ(say(all), "Not yet. Play a little more.");
}

}  // namespace

}  // namespace lumaro
