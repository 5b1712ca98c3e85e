#include "game/devtools/qa/ads/QAOverlayVideoAdsUnlockRequirements.h"
#include "game/devtools/qa/ads/RequirementTexts.h"
#include "game/devtools/qa/overlay/QAOverlayGameForTests.h"
#include "logic/profile/UserVideoAds.h"

namespace lumaro {

namespace {

TEST(AdPanelsRules, GemsForAnAdComeAfterTheFreeOnesAndOnceADay) {
  const TimeSpan cooldown = TimeSpan::FromHours(1);
  const struct {
    int minutesSince, timesBought;
    bool isAdAllowed, canShow;
    const char* whyNot;
  } cases[] = {
      {59, 1, true, false, "On cooldown."},
      {60, 0, true, false, "Collect free gems first."},
      {60, 1, true, true, ""},
      {60, 1, false, false, ""},
      {60, 2, true, false, "Gem Ad already watched today."}};
  for (const auto& each : cases) {
    const auto verdict = QAOverlayVideoAdsUnlockRequirements::JudgeDailyGems(
        TimeSpan::FromMinutes(each.minutesSince), cooldown, each.timesBought, each.isAdAllowed);
    EXPECT_EQ(verdict.canShow, each.canShow) << each.minutesSince << " " << each.timesBought;
    EXPECT_EQ(verdict.whyNot, each.whyNot);
  }
}

class AdPanels : public QAOverlayTest {
 protected:
  static void AddDay(List<vantor::model::WatchedAdsInfoTO>& days, int offered, int watched) {
    const auto day = New<vantor::model::WatchedAdsInfoTO>();
    day->numberOfAdsOffered = offered;
    day->numberOfAdsWatched = watched;
    days.Add(day);
  }
};

TEST_F(AdPanels, AdsAreCountedOverDaysAndABadPeriodKeepsTheOldNumbers) {
  auto& days = Ask<logic::UserVideoAds>().Data().AdsWatchedAndOfferedOverPeriod;
  days.Clear();
  AddDay(days, 2, 1);
  AddDay(days, -1, -1);  // a day on which the player did not play
  AddDay(days, 4, 3);
  OpenTab("Ads");
  Tap("Counts");
  const struct {
    const char *days, *offset, *button, *counts;
  } cases[] = {
      {"3", "0", "Total", "Ads offered | 6 | Ads watched | 4"},
      {"3", "0", "Average a day", "Ads offered | 2 | Ads watched | 1.33"},
      {"3", "0", "Average an active day", "Ads offered | 3 | Ads watched | 2"},
      {"1", "0", "Total", "Ads offered | 4 | Ads watched | 3"},
      {"0", "0", "Total", "Ads offered | 0 | Ads watched | 0"},
      {"1", "2", "Total", "Ads offered | 2 | Ads watched | 1"},
      {"2147483647", "1", "Total", "Ads offered | 2 | Ads watched | 1"},
      {"", "x", "Average a day", "Ads offered | 2 | Ads watched | 1"}};
  for (const auto& each : cases) {
    Type("Days", each.days);
    Type("Days ago", each.offset);
    Tap(each.button, 0.2f);
    EXPECT_NE(Read(Panel()).find(each.counts), std::string::npos) << each.button << each.days << "\n" << Read(Panel());
  }
  Picture("qa-ad-counts");
  Tap("Places");
  Picture("qa-ad-places");
}

}  // namespace

}  // namespace lumaro
