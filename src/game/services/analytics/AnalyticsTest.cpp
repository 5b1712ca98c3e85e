#include "game/services/analytics/Analytics.h"

#include "engine/app/ScriptedServices.h"
#include "game/app/lifecycle/AppState.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/robot/GameForTests.h"
#include "game/services/analytics/AnalyticContext.h"
#include "game/services/analytics/DebugLoggers.h"
#include "game/services/analytics/SessionStartEvent.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/services/analytics/VantorFrontendAnalytics.h"
#include "game/services/analytics/testing/RecordedEvents.h"
#include "logic/platform/VexorPlayerData.h"

namespace lumaro {

namespace {

namespace SessionStart = AnalyticsEventSessionStartExtensions;

class AnalyticsTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    Ask<AnalyticsLoggerManager>().AddLogger(New<BrokenLogger>());
    recorded = RecordedEvents::Of(Ask<AnalyticsLoggerManager>());
  }
  struct BrokenLogger final : Object, IAnalyticsLogger {
    void LogEvent(const EventStructure&) override { throw Error("must not hinder the next"); }
  };
  Ref<RecordedEvents> recorded;
};

TEST_F(AnalyticsTest, APageThatIsSeenNamesPlayerAndSessionButNotTheInstallation) {
  auto start = New<v2::AnalyticsEventSessionStartTO>();
  start->event_type = SessionStart::Event_SessionStart;
  Tap("Tabs/Shop");
  Ask<VantorAppAnalytics>().TrackEvent(start);
  EXPECT_NE(recorded->Told("app.view", {"app_funnel_page"}).find("ShopScreen"), std::string::npos);
  const v2::AnalyticsEventBaseTO& view = *recorded->events.front();
  const auto& player = Ask<logic::VexorPlayerData>();
  EXPECT_EQ(view.client->clide, player.Clide());
  EXPECT_EQ(view.session->number, player.SessionCount());
  EXPECT_EQ(view.application->app_id, "merrow.prod.other");
  EXPECT_NE(view.event_id, start->event_id);
  EXPECT_EQ(view.application->install_id, "");
  EXPECT_NE(player.InstallId(), "");
  EXPECT_EQ(start->application->install_id, player.InstallId()) << "the one that the login has told";
}

TEST_F(AnalyticsTest, EventsWaitForTheEndOfAPauseAndForTheNextSession) {
  Analytics& analytics = Ask<Analytics>();
  auto track = [&](int number) { analytics.TrackEvent(DynamicEvent("count").Add("number", number)); };
  auto told = [this] { return recorded->Told("count", {"number"}); };
  analytics.SetIsPaused(true);
  track(1);
  analytics.Enabled = false;
  track(2);
  EXPECT_EQ(told(), "");
  analytics.SetIsPaused(false);
  EXPECT_EQ(told(), "1");

  analytics.Enabled = true;
  const int session = Ask<logic::VexorPlayerData>().SessionCount();
  const Ref<AnalyticContext> context = &Ask<AnalyticContext>();
  Ask<Signal<RestartEvent>>().Dispatch({});
  ASSERT_TRUE(Until([&] { return !context->CanSend(); }));
  track(3);
  EXPECT_EQ(told(), "1");
  ASSERT_TRUE(Until([&] { return told() == "1, 3"; }));
  EXPECT_EQ(recorded->events.back()->session->number, session + 1);
}

TEST_F(AnalyticsTest, TrackingIsLimitedUnlessThePlatformAllowsItInTime) {
  struct Silent final : AdvertisingId {
    explicit Silent(Callback<std::string, bool, std::string>& waiting) : waiting(waiting) {}
    bool Request(Callback<std::string, bool, std::string> done) override {
      waiting = std::move(done);
      return true;
    }
    Callback<std::string, bool, std::string>& waiting;
  };
  Ptr<v2::AnalyticsEventSessionStartTO> start;
  auto isLimitedWith = [&](std::unique_ptr<AdvertisingId> platform) {
    PlatformServices::Current().advertisingId = std::move(platform);
    start = New<v2::AnalyticsEventSessionStartTO>();
    const TaskHandle asking = StartAsync(SessionStart::SetAttribution(start, "provider", "id"));
    EXPECT_TRUE(Until([&] { return asking.Done(); }, 6));
    return start->attribution->lat;
  };
  auto allowing = std::make_unique<ScriptedAdvertisingId>();
  allowing->id = "abc";
  EXPECT_FALSE(isLimitedWith(std::move(allowing)));
  EXPECT_TRUE(isLimitedWith(std::make_unique<ScriptedAdvertisingId>()));
  Callback<std::string, bool, std::string> waiting;
  EXPECT_TRUE(isLimitedWith(std::make_unique<Silent>(waiting)));
  waiting("abc", true, "");
  EXPECT_FALSE(start->attribution->lat) << "a late answer counts for what is sent later";
}

TEST_F(AnalyticsTest, TheFrameRatesOfTheTabsAreToldWithTheNextSongAndThenForgotten) {
  const Ref<VantorFrontendAnalytics> measuring = Ask<DiContainer>().Create<VantorFrontendAnalytics>();
  auto visit = [this](const char* view, int frames, int framesPerSecond) {
    Ask<Signal<TrackAppViewSessionEvent>>().Dispatch({view});
    for (; frames > 0; --frames) FrameLoop::Tick(1.0f / static_cast<float>(framesPerSecond));
  };
  visit("ShopScreen", 60, 30);
  visit("ShopScreen", 100, 50);
  visit("SongCollection", 10, 50);
  visit("SocialScreen", 10, 20);
  for (int songs = 0; songs < 2; ++songs)
    Ask<Signal<Performance_AppStateChangedEvent>>().Dispatch(
        {Performance_AppStateChangedEvent::Stage::LoadedIntoRhythmGame});
  auto told = [this](std::initializer_list<std::string_view> keys) {
    return recorded->Told("performance.transition", keys);
  };
  EXPECT_EQ(told({"shop_visited", "shop_idle_min_fps", "shop_idle_max_fps", "shop_avg_transition_fps"}),
            "yes 30 50 40, no 0 0 0");
  EXPECT_EQ(told({"social_visited", "social_initial_transition_fps"}), "no 20, no 20");
}

TEST(AnalyticsLoggers, OneWithSettingsIsAddedOnce) {
  struct Counting final : Object, IAnalyticsLogger {
    void Init(int start) { count = start; }
    void LogEvent(const EventStructure&) override { ++count; }
    int count = 0;
  };
  const auto loggers = New<AnalyticsLoggerManager>();
  const Counting& first = loggers->AddLogger<Counting>(10);
  EXPECT_EQ(&loggers->AddLogger<Counting>(20), &first);
  loggers->LogEvent(DynamicEvent("count"));
  EXPECT_EQ(first.count, 11);
  EXPECT_EQ(loggers->FindLogger<JsonDebugLogger>(), nullptr);
}

TEST(AnalyticsLoggers, TheCompactLineHasEachValueInItsShortForm) {
  const AnalyticEvent event =
      DynamicEvent("ad.offer")
          .Add("type", "Rewarded")
          .Add("level", 3)
          .Add("fps", 59.946f)
          .Add("seen", true)
          .Add("at", DateTime());
  EXPECT_EQ(CompactDebugLogger::LineOf(*event), "ad.offer: type: Rewarded, level: 3, fps: 59.95, seen: True, at: , ");
}

TEST(SessionStartEvent, ChineseWithoutALanguageIdGetsItsRegion) {
  auto& locale = static_cast<ScriptedLocale&>(*PlatformServices::Current().locale);
  locale.language = "zh";
  locale.languageId = "";
  locale.region = "TW";
  EXPECT_EQ(VantorAppAnalytics::GetLanguageID(), "zh-tw");
}

TEST(SessionStartEvent, FindsTheTestGroupsInAVersion) {
  const struct {
    const char *version, *groups;
  } cases[] = {
      {"", ""},
      {"12;a=1", ""},
      {"12+", ""},
      {"12+a=1;b", "(a 1)"},
      {"1234+tutorial=b;;shop=a=1;price=c", "(tutorial b)(price c)"}};
  for (const auto& [version, expected] : cases) {
    auto start = New<v2::AnalyticsEventSessionStartTO>();
    SessionStart::AddTesting(*start, version);
    std::string groups;
    for (const auto& group : start->testing) groups += Concat("(", group.name, " ", group.variant, ")");
    EXPECT_EQ(groups, expected) << version;
  }
}

}  // namespace

}  // namespace lumaro
