#include "engine/app/ScriptedServices.h"
#include "game/config/Config.h"
#include "game/config/DeviceSettings.h"
#include "game/robot/GameForTests.h"
#include "game/services/notifications/device/LumaroNotificationsService.h"
#include "game/services/notifications/schedulers/StandardSchedulers.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/liveevents/LiveOpsEventSchedules.h"
#include "logic/seasons/UserSeasons.h"
#include "logic/shop/ShopSystem.h"
#include "model/config/notifications.h"
#include "model/config/promos.h"
#include "model/config/requirements.h"
#include "model/vantor.commands/events.h"
#include "model/vantor.commands/seasons.h"
#include "model/vantor.model/rewards.h"

namespace lumaro {

namespace {

// A player in Berlin who installs the game on Saturday, 27 March 2027, at 12:00 UTC. In the following night, local time
// changes from UTC+1 to UTC+2.
class Schedulers : public GameTest {
 protected:
  void SetUp() override {
    LocalTimeZone::SetDevice("Europe/Berlin");
    GameTest::SetUp();
    Plugin().enabled = true;
    System().Resume();
    Wait(1);
    Database().jitterMsecs = 0;
    Ask<DeviceSettings>().NotificationTimeStagger.SetValue(false);
  }
  std::vector<std::string> Options() const override {
    std::vector<std::string> words = GameTest::Options();
    words.insert(words.end(), {"--date", "2027-03-27"});
    return words;
  }

  static ScriptedNotificationPlugin& Plugin() {
    return static_cast<ScriptedNotificationPlugin&>(*PlatformServices::Current().notifications);
  }
  static NotificationConfig& Database() { return Config::Handles().NotificationConfigHandle->Data(); }
  static PlatformNotificationTemplate* Template(const char* id) { return Database().GetNotificationById(id); }
  template <class T = PlatformNotificationSchedule> static T& Schedule(std::string_view label) {
    for (auto& schedule : Database().Schedules)
      if (schedule.idLabel == label) return *Cast<T>(&schedule);
    throw Error(Concat("There is no schedule ", label));
  }
  PlatformNotifications& System() { return *Ask<LumaroNotificationsService>().PlatformNotifications(); }
  DateTime Now() { return Ask<IClock>().Now(); }

  // Returns the notifications that the system gets if only this schedule is enabled, the earliest first. Times are in
  // UTC, rounded down to half hours.
  std::string Pass(std::string_view label) {
    for (auto& schedule : Database().Schedules) schedule.enabled = schedule.idLabel == label;
    System().Schedule();
    auto pending = Plugin().pending;
    SortStable(pending, [](const auto& a, const auto& b) { return a.delayMs <=> b.delayMs; });
    std::string text;
    for (const auto& each : pending) {
      constexpr std::int64_t kHalfHourMs = 30 * 60 * 1000;
      const std::int64_t dueMs = System().Storage().Now().UnixMilliseconds() + each.delayMs + 1;
      const std::string due = DateTime::FromUnixMilliseconds(dueMs - dueMs % kHalfHourMs).ToString();
      text += Concat(text.empty() ? "" : ", ", each.templateId, " ", due.substr(5, 5), " ", due.substr(11, 5));
    }
    return text;
  }

  void PutBox(std::size_t slotIndex, std::optional<double> hoursLeft) {
    auto& slot = Ask<logic::CampaignGachaBoxesSystem>().GetActiveSlots()[slotIndex];
    slot.gachaBox = New<vantor::model::GachaBoxTO>(Database().Root());
    slot.gachaBox->set_box(&Ask<config::GameConfig>().GachaBoxTemplates[0]);
    slot.currentAmount = slot.requiredAmount = 80;
    slot.countingDown = hoursLeft.has_value();
    slot.set_countingDownEndTime(Now() + TimeSpan::FromHours(hoursLeft.value_or(0)));
  }
  void OfferBundle(std::optional<double> daysAway) {
    auto bundle = New<config::ReactivationBundleTemplate>(Database().Root());
    bundle->enabled = true;
    if (daysAway) {
      auto away = New<config::RequireTimeSinceLastLogin>(Database().Root());
      away->set_timeSinceLogin(TimeSpan::FromDays(*daysAway));
      away->comparison = config::ComparisonOperator::GreaterThanOrEqual;
      bundle->requirements = New<config::RequirementTemplate>(Database().Root());
      bundle->requirements->requirements.Add(away);
    }
    Ask<config::GameConfig>().ReactivationBundles.Clear();
    Ask<config::GameConfig>().ReactivationBundles.Add(bundle);
  }
  void FeatureASong() {
    Schedule<config::ChallengeNotificationSchedule>("boxes").set_NewFeaturedSongNotification(Template("daily-gems"));
    const auto& item = Ask<logic::ShopSystem>().GetCurrentShopItems().back();
    item->GetTemplate()->set_ShowEndTime(DateTime::FromDate(2027, 4, 1));
    item->ItemTO().PreCalculatedRewards = New<vantor::model::BaseRewardCollectionTO>();
    item->ItemTO().PreCalculatedRewards->Rewards.Add(New<vantor::model::FeaturedSongRewardTO>());
  }
  void EnterRunningEvents() {
    for (const auto& game : Ask<logic::LiveOpsEventSchedules>().CalculateGamesAtTime(Now())) {
      auto audit = New<vantor::commands::LiveOpsEvent_Start_VexorAudit>(Database().Root());
      audit->set_eventToStart(game.Game);
      Ask<logic::VexorLegacyClient>().Execute(audit);
    }
  }
  void EnterSeason() {
    if (Ask<logic::UserSeasons>().ShouldChangeSeasonNow())
      Ask<logic::VexorLegacyClient>().Execute(New<vantor::commands::Season_UpdateSeason_VexorAudit>(Database().Root()));
  }
};

// Each row continues with the state of the previous ones.
TEST_F(Schedulers, EachSchedulesWhatTheStateAndTheTimeAskFor) {
  auto& boxes = Schedule<config::ChallengeNotificationSchedule>("boxes");
  auto& stats = System().Storage();
  const struct {
    const char *schedule, *state;
    std::function<void()> change;
    const char* expected;
  } rows[] = {
      {"second_day", "18 hours after the second midnight, which is 19:00 in summer time", [] {},
       "second-day 03-28 17:00"},
      {"second_day", "for a day on which the player has played",
       [] { Schedule<common::notification::config::RetentionSchedule>("second_day").fireDaysAfterInstall = 0; }, ""},
      {"long_away", "a week after leaving", [] {}, "long-away 04-03 12:00"},
      {"long_away", "the option that was seen less often",
       [&] {
         Schedule("long_away").set_notificationOptions({Template("long-away"), Template("second-day")});
         stats.GetOrCreateStats(*Template("long-away")).seen = 1;
       },
       "second-day 04-03 12:00"},
      {"long_away", "not one of another A/B test", [] { Template("second-day")->abTest = "b"; },
       "long-away 04-03 12:00"},
      {"long_away", "seen as often as allowed", [&] { stats.GetOrCreateStats(*Template("long-away")).seen = 3; }, ""},
      {"long_away", "one of the player's A/B test", [&] { System().Selector()->ABTest = "b"; },
       "second-day 04-03 12:00"},
      {"first_song", "no song played; no template of the test", [] {}, "first-song 03-27 16:00"},
      {"first_song", "the requirement is not met",
       [] { Schedule<config::PeriodicRequirementSchedule>("first_song").requirement->sharedRequirement_id = "never"; },
       ""},
      {"daily_gems", "local noon of the first day of summer time", [] {}, "daily-gems 03-28 10:00"},
      {"welcome_back", "a bundle without a requirement", [&] { OfferBundle({}); }, "welcome-back 03-28 12:00"},
      {"welcome_back", "a bundle after three days", [&] { OfferBundle(3); }, "welcome-back 03-30 12:00"},
      {"events", "events are not open to the player", [] {}, ""},
      {"season", "the season ends on the 12th of April", [&] { EnterSeason(); }, "season-ending 04-11 16:00"},
      {"events", "in no event; the next ones begin on Monday",
       [&] { Ask<config::GameConfig>().LiveOpsEventSettings->requirement = nullptr; },
       "contest-start 03-29 17:00, contest-day 03-30 17:00, contest-day 03-31 17:00, contest-day 04-01 17:00, "
       "contest-day 04-02 17:00, contest-day 04-03 17:00, contest-tickets 04-04 20:00, totaliser-ending 04-11 16:00"},
      {"events", "in this week's events; Sunday has no contest", [&] { EnterRunningEvents(); },
       "contest-day 03-27 18:00, shuffle-ending 03-27 22:00, totaliser-ending 03-28 16:00, contest-tickets 03-28 20:00"},
      {"events", "only the shuffle is held to the season's end",
       [&] { Ask<logic::UserSeasons>().ActiveSeason()->set_endTime(DateTime::FromDate(2027, 3, 27, 22)); },
       "contest-day 03-27 18:00, totaliser-ending 03-28 16:00, contest-tickets 03-28 20:00"},
      {"boxes", "no box", [] {}, ""},
      {"boxes", "a box waits to be started",
       [&] {
         boxes.set_UnUnlockedCampaignGachaBoxesNotification(Template("first-song"));
         boxes.set_UnclaimedCampaignGachaBoxesNotification(Template("welcome-back"));
         boxes.set_FinalCampaignGachaBoxReadyToClaimNotification(Template("long-away"));
         PutBox(0, {});
       },
       "first-song 03-27 12:00"},
      {"boxes", "a box is ready", [&] { PutBox(0, -1); }, "welcome-back 03-27 12:00"},
      {"boxes", "one box counts down", [&] { PutBox(0, 5); }, "box-ready 03-27 17:00, box-reminder 03-28 17:00"},
      {"boxes", "the last of two has its own template", [&] { PutBox(1, 3); },
       "box-ready 03-27 15:00, long-away 03-27 17:00, box-reminder 03-28 15:00, box-reminder 03-28 17:00"},
      {"boxes", "the server's clock is four hours ahead of the device's",
       [&] { Ask<IGameClock>().ServerClock().SyncTo(Now() + TimeSpan::FromHours(4)); },
       "welcome-back 03-27 12:00, box-ready 03-27 13:00, box-reminder 03-28 13:00"},
      {"boxes", "a featured song ends; a template without an icon is dropped",
       [&] {
         FeatureASong();
         for (const char* id : {"welcome-back", "box-ready", "box-reminder"}) Template(id)->icon = "";
       },
       "daily-gems 03-31 20:00"},
      {"none", "ad hoc, one of them past",
       [&] {
         System().GetScheduler<AdhocScheduler>()->Schedule(Template("second-day"), DateTime::FromDate(2027, 3, 27, 11));
         System().GetScheduler<AdhocScheduler>()->Schedule(Template("long-away"), DateTime::FromDate(2027, 3, 27, 14));
       },
       "long-away 03-27 14:00"},
      {"none", "ad hoc, at the next pause again", [] {}, "long-away 03-27 14:00"}};
  for (const auto& row : rows) {
    row.change();
    EXPECT_EQ(Pass(row.schedule), row.expected) << row.schedule << ": " << row.state;
  }
}

}  // namespace

}  // namespace lumaro
