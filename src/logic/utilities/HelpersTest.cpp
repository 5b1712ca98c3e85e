#include "logic/RulesForTests.h"
#include "logic/random/RandomSelection.h"
#include "logic/utilities/NumberUtils.h"
#include "logic/utilities/SafeReads.h"
#include "logic/utilities/VexorOnDemandIntervalRefreshModule.h"

namespace lumaro::logic {

namespace {

TEST(NumberUtils, ReadsAndWritesTheAmericanWay) {
  const struct {
    const char* text;
    std::optional<double> expected;
  } cases[] = {{"1,234.5", 1234.5}, {" -2e3 ", -2000}, {"1.2,3", {}}, {"12 gems", {}}, {"", {}}};
  for (auto& c : cases) EXPECT_EQ(NumberUtils::SafeTryParseDouble(c.text), c.expected) << c.text;
  EXPECT_THROW(NumberUtils::SafeParseFloat("many"), Error);
  EXPECT_EQ(NumberUtils::SafeToString(0.1f), "0.1");
}

TEST(SafeReads, AnswerForAnyIndex) {
  int first = 0;
  int last = 0;
  const std::vector<int*> list{&first, &last};
  const struct {
    int index;
    int* safe;
    int* clamped;
    int* repeated;
  } cases[] = {{-1, nullptr, &first, nullptr}, {1, &last, &last, &last}, {2, nullptr, &last, &first}};
  for (auto& c : cases) {
    EXPECT_EQ(GetArraySafe(list, c.index), c.safe) << c.index;
    EXPECT_EQ(GetArraySafeClamped(list, c.index), c.clamped) << c.index;
    EXPECT_EQ(GetArraySafeRepeated(list, c.index), c.repeated) << c.index;
  }
  EXPECT_EQ(GetArraySafeRepeated(std::vector<int*>(), 3), nullptr);
}

TEST(RandomSelection, KnowsTheChancesBeforeItDraws) {
  const std::vector<int> items{1, 2, 1, 5};
  const auto isSmall = [](int item) { return item < 5; };
  EXPECT_EQ(GetSelectionOptions(items, isSmall), (std::vector{1, 2}));
  auto chances = GetSelectionChances(items, [](int item) { return float(item); }, isSmall, /*emptyWeight=*/4);
  EXPECT_EQ(chances[1], 0.25f);
  EXPECT_EQ(chances[2], 0.25f);
  VexorRandom random(42);  // draws 0.6544
  EXPECT_EQ(SelectRandom(std::vector{10, 20, 30}, random), 20);
}

struct Hourly final : IOnDemandIntervalRefreshDataProvider {
  TimeSpan RefreshPeriod() const override { return TimeSpan::FromHours(1); }
  DateTime GetLastRefreshedTime() const override { return refreshed; }
  void SetLastRefreshedTime(DateTime time) override { refreshed = time; }
  DateTime refreshed;
};

using IntervalRefreshTest = PlayerTest;

TEST_F(IntervalRefreshTest, IsDueOnlyAfterItsPeriod) {
  Hourly hourly;
  auto module = Ask<DiContainer>().Create<VexorOnDemandIntervalRefreshModule>(hourly);
  EXPECT_TRUE(module->ShouldRefreshNow());
  module->OnRefreshed();
  Wait(60);
  EXPECT_FALSE(module->ShouldRefreshNow());
  Wait(1);
  EXPECT_TRUE(module->ShouldRefreshNow());
}

}  // namespace

}  // namespace lumaro::logic
