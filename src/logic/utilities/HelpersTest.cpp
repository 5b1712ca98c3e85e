#include "logic/RulesForTests.h"
#include "logic/random/RandomSelection.h"
#include "logic/requirements/GameConfigMetaLogicExtensions.h"
#include "logic/utilities/FixedNumberUtils.h"
#include "logic/utilities/HashBuilder.h"
#include "logic/utilities/NumberUtils.h"
#include "logic/utilities/SafeReads.h"
#include "logic/utilities/VantorTime.h"
#include "logic/utilities/VexorLang.h"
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
  EXPECT_THROW(NumberUtils::SafeParseDouble("many"), Error);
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
  VexorRandom random(42);  // draws 0.6544 first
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

TEST(HashBuilder, DependsOnTheOrder) {
  HashBuilder hash;
  EXPECT_EQ(hash.AddInt(5), 5);
  EXPECT_EQ(hash.AddBool(true), 186);
  EXPECT_EQ(hash.AddIntList({1, 2}), (186 * 37 + 1) * 37 + 2);
  const int before = hash.HashCode;
  EXPECT_EQ(hash.AddUintNullableList({std::nullopt, 3u}), before * 37 + 3) << "an empty value adds nothing";
}

TEST(FixedNumbers, DivideWithoutARemainder) {
  EXPECT_EQ(FixedNumberUtils::Divide3dps(1500, 1000), 1000) << "the quotient is cut first";
  EXPECT_EQ(FixedNumberUtils::DivideWholeWith3dp(7, 2000), 3);
  EXPECT_EQ(FixedNumberUtils::Divide3dps(7, 0), 0);
  EXPECT_EQ(FixedNumberUtils::DivideWholeWith3dp(7, 0), 0);
}

TEST(RewardTiers, ReachToTheNextOne) {
  List<config::PositionRewardTier> rewards;
  List<config::PositionAndCount> counts;
  for (int position : {4, 0, 10}) {
    rewards.Add(New<config::PositionRewardTier>());
    rewards[rewards.size() - 1].position = position;
    counts.Add(New<config::PositionAndCount>());
    counts[counts.size() - 1].position = position;
  }
  const struct {
    int position, reward, count;  // `count` is the tier's own position; -1: no reward
  } cases[] = {{-1, -1, -1}, {0, 0, -1}, {1, 0, 0}, {4, 4, 4}, {9, 4, 4}, {10, 10, 10}, {999, 10, 10}};
  for (auto& c : cases) {
    const auto* reward = GameConfigMetaLogicExtensions::GetRewardForPosition(rewards, c.position);
    const auto* count = GameConfigMetaLogicExtensions::GetRewardForPosition(counts, c.position);
    EXPECT_EQ(reward ? reward->position : -1, c.reward) << c.position;
    EXPECT_EQ(count ? count->position : -1, c.count) << c.position;
  }
}

TEST(GroupNames, AreJoined) {
  config::ABGroupsTemplate groups;
  EXPECT_EQ(GameConfigMetaLogicExtensions::GetABGroupsString(&groups), "<Blank ABGroups>");
  EXPECT_EQ(GameConfigMetaLogicExtensions::GetABGroupsString(nullptr), "<Blank ABGroups>");
  groups.abGroups = {"a", "b2"};
  EXPECT_EQ(GameConfigMetaLogicExtensions::GetABGroupsString(&groups), "ab2");
}

TEST(EnglishText, IsPreferred) {
  sharedlang::Translation text;
  EXPECT_EQ(StringExtensions::GetEnglishStringOrAny(&text), "");
  for (auto [language, words] : {std::pair("de", "Hallo"), std::pair("en", "Hello")}) {
    auto entry = New<sharedlang::LangStrings>();
    entry->key = language;
    entry->value = words;
    text.translations.Add(entry);
    EXPECT_EQ(StringExtensions::GetEnglishStringOrAny(&text), words);
  }
}

using TimeTest = PlayerTest;

TEST_F(TimeTest, TheLocalTimeCountsWhatDevelopersSkip) {
  auto& time = Ask<VantorTime>();
  profile->vexorData->offsetFromUTCMsecs = 7'200'000;
  EXPECT_EQ(time.LocalTimeZonedTimestamp(), clock->Now() + TimeSpan::FromHours(2));
}

}  // namespace

}  // namespace lumaro::logic
