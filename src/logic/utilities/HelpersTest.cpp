/*
 * Checks small helpers of the rules with worked numbers, from random selection and hashes to
 * reward tiers, translations and the local time. The tests do not depend on each other, and only
 * the last one uses a player's profile and a clock, which its fixture provides.
 */
#include "logic/RulesForTests.h"
#include "logic/random/RandomSelection.h"
#include "logic/requirements/GameConfigMetaLogicExtensions.h"
#include "logic/utilities/FixedNumberUtils.h"
#include "logic/utilities/HashBuilder.h"
#include "logic/utilities/VantorTime.h"
#include "logic/utilities/VexorLang.h"

namespace lumaro::logic {

namespace {

TEST(RandomSelection, KnowsTheChancesBeforeItDraws) {
  const std::vector<int> items{1, 2, 1, 5};
  const auto isSmall = [](int item) { return item < 5; };
  EXPECT_EQ(GetSelectionOptions(items, isSmall), (std::vector{1, 2}));
  // Both items 1 weigh 1 and the item 2 weighs 2, so with the empty weight the sum is 8. The two
  // ones share a key, and each key gets 2 / 8.
  auto chances = GetSelectionChances(items, [](int item) { return float(item); }, isSmall, /*emptyWeight=*/4);
  EXPECT_EQ(chances[1], 0.25f);
  EXPECT_EQ(chances[2], 0.25f);
  VexorRandom random(42);  // draws 0.6544 first
  // 0.6544 lies in the second third, so the second of three equal items is drawn.
  EXPECT_EQ(SelectRandom(std::vector{10, 20, 30}, random), 20);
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
  // 7 * 1000 / 2000 is 3.5 before the cut, and the result is a whole number, not thousandths.
  EXPECT_EQ(FixedNumberUtils::DivideWholeWith3dp(7, 2000), 3);
  EXPECT_EQ(FixedNumberUtils::Divide3dps(7, 0), 0);
  EXPECT_EQ(FixedNumberUtils::DivideWholeWith3dp(7, 0), 0);
}

TEST(RewardTiers, ReachToTheNextOne) {
  List<config::PositionRewardTier> rewards;
  List<config::PositionAndCount> counts;
  // The tiers are not sorted, so the lookup must not take their order for granted.
  for (int position : {4, 0, 10}) {
    rewards.Add(New<config::PositionRewardTier>());
    rewards[rewards.size() - 1].position = position;
    counts.Add(New<config::PositionAndCount>());
    counts[counts.size() - 1].position = position;
  }
  // At position 0 the two kinds differ: a PositionRewardTier answers there, but a PositionAndCount
  // only from 1 on. The highest tier has no end.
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
  // German comes first, so the second round shows that English wins over an earlier entry.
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
  // The offset of two hours is set after the service was asked for, so it has to be read at the
  // call.
  profile->vexorData->offsetFromUTCMsecs = 7'200'000;
  EXPECT_EQ(time.LocalTimeZonedTimestamp(), clock->Now() + TimeSpan::FromHours(2));
}

}  // namespace

}  // namespace lumaro::logic
