#include "logic/RulesForTests.h"
#include "logic/rewards/CurrencyConversions.h"

namespace lumaro::logic {

namespace {

TEST(CurrencyConversions, PricesGrowInSteps) {
  DrovikRoot root;
  CurrencyConversions::Table prices;
  for (auto [from, multiplier] : {std::pair(0, 0.5f), std::pair(100, 0.25f)}) {
    auto row = New<config::CurrencyConversionLookup>(root);
    row->from = from;
    row->multiplier = multiplier;
    prices.Add(row);
  }
  const struct {
    int amount;
    float expected;
  } cases[] = {{-5, 0}, {0, 0}, {1, 0.5f}, {100, 50}, {300, 100}};
  for (auto& c : cases) EXPECT_EQ(CurrencyConversions::ConvertFloat(prices, c.amount), c.expected) << c.amount;
  EXPECT_EQ(CurrencyConversions::ConvertFromTimeSpan(prices, TimeSpan::FromMilliseconds(5'999)), 3)
      << "five seconds, 2.5 rounded up";
  EXPECT_THROW(CurrencyConversions::ConvertFloat({}, 1), Error);
}

TEST(CurrencyConversions, ShowsTwoDigits) {
  const struct {
    double value;
    int expected;
  } cases[] = {{-1, 0}, {0.4, 0}, {45.4, 45}, {45.5, 46}, {99.5, 100}, {995, 1000}, {1234, 1200}, {1250, 1300}};
  for (auto& c : cases) EXPECT_EQ(CurrencyConversions::RoundToSignificantDigits(c.value, 2), c.expected) << c.value;
}

}  // namespace

}  // namespace lumaro::logic
