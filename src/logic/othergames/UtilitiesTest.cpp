/*
 * Checks the small helpers of this folder: number texts, list reads, interval refresh, event
 * validation, day arithmetic and the source data of a grant. The plain helpers run without a
 * player, while the others use the player fixture for its container, clock and config.
 */
#include "logic/RulesForTests.h"
#include "logic/othergames/LiveOpsEventUtils.h"
#include "logic/othergames/LiveOpsEventValidation.h"
#include "logic/othergames/NumberUtils.h"
#include "logic/othergames/SafeReads.h"
#include "logic/othergames/TransactionSourceData.h"
#include "logic/othergames/VexorOnDemandIntervalRefreshModule.h"
#include "logic/shop/ShopSystem.h"
#include "logic/shop/commands/ShopCommands.h"
#include "logic/testing/Fair.h"

namespace lumaro::logic {

namespace {

TEST(NumberUtils, ReadsAndWritesTheAmericanWay) {
  // An empty expected value means that the text is refused. Outer spaces, an exponent and group
  // commas are accepted; a comma after the decimal point, trailing words and an empty text are
  // not.
  const struct {
    const char* text;
    std::optional<double> expected;
  } cases[] = {{"1,234.5", 1234.5}, {" -2e3 ", -2000}, {"1.2,3", {}}, {"12 gems", {}}, {"", {}}};
  for (auto& c : cases) EXPECT_EQ(NumberUtils::SafeTryParseDouble(c.text), c.expected) << c.text;
  EXPECT_THROW(NumberUtils::SafeParseFloat("many"), Error);
  EXPECT_THROW(NumberUtils::SafeParseDouble("many"), Error);
  // Widened to double, 0.1f would print as 0.10000000149011612, so the float overload must keep to
  // float precision.
  EXPECT_EQ(NumberUtils::SafeToString(0.1f), "0.1");
}

TEST(SafeReads, AnswerForAnyIndex) {
  int first = 0;
  int last = 0;
  const std::vector<int*> list{&first, &last};
  // With two elements, -1 clamps to 0, but -1 % 2 stays -1 in C++ and so gives null. Index 2
  // clamps to 1 and repeats as 2 % 2 = 0.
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
  // The length is 0 here, so the emptiness check has to come before the remainder.
  EXPECT_EQ(GetArraySafeRepeated(std::vector<int*>(), 3), nullptr);
}

// Keeps the refresh time in memory. It starts as a default DateTime, which makes the first request
// due.
struct Hourly final : IOnDemandIntervalRefreshDataProvider {
  TimeSpan RefreshPeriod() const override { return TimeSpan::FromHours(1); }
  DateTime GetLastRefreshedTime() const override { return refreshed; }
  void SetLastRefreshedTime(DateTime time) override { refreshed = time; }
  DateTime refreshed;
};

using IntervalRefreshTest = PlayerTest;

TEST_F(IntervalRefreshTest, IsDueOnlyAfterItsPeriod) {
  // Declared before the module, which keeps a reference to it, so that it is destroyed later.
  Hourly hourly;
  auto module = Ask<DiContainer>().Create<VexorOnDemandIntervalRefreshModule>(hourly);
  EXPECT_TRUE(module->ShouldRefreshNow());
  module->OnRefreshed();
  Wait(60);
  // The comparison is strict: exactly one period after the refresh the data still counts as valid,
  // and the next step of the clock makes it due.
  EXPECT_FALSE(module->ShouldRefreshNow());
  Wait(1);
  EXPECT_TRUE(module->ShouldRefreshNow());
}

using LiveOpsEventValidationTest = PlayerTest;

TEST_F(LiveOpsEventValidationTest, OnlyShufflesAndLeaderboardsPassTheCheck) {
  auto shuffle = New<liveopseventconfig::LiveOpsSongShuffleEventTemplate>(game->root);
  auto leaderboard = New<liveopseventconfig::LiveOpsLeaderboardEventTemplate>(game->root);
  auto totaliser = New<liveopseventconfig::LiveOpsTotaliserEventTemplate>(game->root);
  EXPECT_TRUE(LiveOpsEventValidation::ValidateLiveOpsEvents({shuffle.get(), leaderboard.get()}).CanUse());
  // The shuffle passed in the list above, so the totaliser alone makes this whole list unusable.
  EXPECT_FALSE(LiveOpsEventValidation::ValidateLiveOpsEvents({shuffle.get(), totaliser.get()}).CanUse());
  shuffle->id = 9;
  shuffle->idLabel = "Monday";
  EXPECT_EQ(LiveOpsEventValidation::GetLiveOpsEventTitle(shuffle.get()), "LiveOpsEvent id:9 (Monday)");
}

TEST(LiveOpsEventUtils, ADayMayBeginInTheMorning) {
  const TimeSpan six = TimeSpan::FromHours(6);
  const DateTime sunday = DateTime::FromDate(2026, 3, 1);
  // Sunday plus 29 hours is Monday 05:00. With days that begin at 06:00 this still belongs to
  // Sunday, whose start is Sunday 06:00.
  const std::int64_t day = LiveOpsEventUtils::GetTimeOfDayAdjustedUnixDay(sunday + TimeSpan::FromHours(29), six);
  EXPECT_EQ(LiveOpsEventUtils::GetStartTimeFromTimeOfDayAdjustedUnixDay(day, six), sunday + six);
  EXPECT_EQ(LiveOpsEventUtils::GetDayOfWeek(sunday), LiveOpsEventUtils::DayOfWeek::Sunday);
}

using TransactionSourceDataTest = PlayerTest;

TEST_F(TransactionSourceDataTest, NamesTheOffer) {
  Fair{*game};
  // The refresh comes first so that the shop has an item for the first template in the config.
  ASSERT_EQ(Run(New<commands::ShopSystemRefresh_VexorAudit>(game->root)), 0);
  const LegacyShopItem* offer = Ask<ShopSystem>().GetShopItemForTemplate(&game->config->ShopItems[0]);
  ASSERT_TRUE(offer);
  TransactionSourceData source;
  source.AddShopItemSourceData(*offer);
  EXPECT_EQ(source.ShopItemTemplate.get(), offer->GetTemplate());
  // Only shop data was added, so the season stays null.
  EXPECT_FALSE(source.HasSeasonSourceData());
}

}  // namespace

}  // namespace lumaro::logic
