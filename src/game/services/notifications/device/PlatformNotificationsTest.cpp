#include "core/storage/Files.h"
#include "core/text/Base64.h"
#include "data/ProtoInput.h"
#include "engine/app/EngineClock.h"
#include "engine/app/ScriptedServices.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/config/Config.h"
#include "game/config/EnvironmentPrefs.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/robot/OnlineGameForTests.h"
#include "game/services/analytics/Analytics.h"
#include "game/services/analytics/testing/RecordedEvents.h"
#include "game/services/notifications/GameNotificationService.h"
#include "game/services/notifications/NotificationCommands.h"
#include "game/services/notifications/NotificationService.h"
#include "game/services/notifications/device/AndroidNotificationPlatform.h"
#include "game/services/notifications/device/AndroidNotificationPlugin.h"
#include "game/services/notifications/device/AskPushNotificationHandling.h"
#include "game/services/notifications/device/LumaroNotificationsService.h"
#include "game/ui/input/InteractionLocker.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserFtueFlags.h"
#include "model/common.notification.analytics.h"
#include "model/config/onboarding.h"
#include "model/vantor.commands/boxes.h"

namespace lumaro {

namespace {

using Answer = ScriptedNotificationPlugin::Answer;
using Calls = std::vector<std::string>;

template <class Game>
class WithNotifications : public Game {
 protected:
  using Game::Until;
  using Game::Wait;

  void SetUp() override {
    Game::SetUp();
    recorded = RecordedEvents::Of(Get<AnalyticsLoggerManager>());
  }
  template <class T> T& Get() { return Game::template Ask<T>(); }
  static ScriptedNotificationPlugin& Plugin() {
    return static_cast<ScriptedNotificationPlugin&>(*PlatformServices::Current().notifications);
  }
  static PlatformNotificationChannel& General() { return *LumaroNotificationsService::DefaultChannel(); }
  PlatformNotifications& System() { return *Get<LumaroNotificationsService>().PlatformNotifications(); }

  // Returns whether notifications are enabled afterwards.
  bool AskPermission() {
    const TaskHandle asking = StartAsync(Get<AskPushNotificationHandling>().AskPermission(/*showNativeDialog=*/true));
    EXPECT_TRUE(Get<InteractionLocker>().Locked());
    EXPECT_TRUE(Until([&] { return asking.Done(); }, 45));
    EXPECT_FALSE(Get<InteractionLocker>().Locked());
    return System().IsEnabled(General());
  }
  void ComeBackAfter(float seconds) {
    EngineClock::Current().Advance(seconds);  // no frame runs in the background
    FrameLoop::Pause(/*paused=*/false);
    Wait(1);
  }
  void Restart() {
    Get<Signal<RestartEvent>>().Dispatch({});
    Wait(1);
    ASSERT_TRUE(Until([this] { return Game::template Shown<PlaySongScreen>() != nullptr; }));
    Wait(1);
  }
  static std::optional<NotificationPlugin::Notification> Pending(std::string_view templateId) {
    const auto found = std::ranges::find(Plugin().pending, templateId, &NotificationPlugin::Notification::templateId);
    return found == Plugin().pending.end() ? std::nullopt : std::optional(*found);
  }
  static void TapOn(int instanceId, std::string pushedTemplate = "") {
    Plugin().launch = {instanceId, /*LaunchWasRemote=*/!pushedTemplate.empty(), pushedTemplate, "default"};
  }
  std::string Clicks() {
    return recorded->Told("notification.click", {"notification_template_id", "notification_type"});
  }
  std::string Expiries() { return recorded->Told("notification.expired", {"notification_template_id"}); }

  Ref<RecordedEvents> recorded;
};

class SystemNotifications : public WithNotifications<GameTest> {
 protected:
  template <class Audit> void ExecuteOnFirstSlot() {
    auto audit = New<Audit>(Ask<config::GameConfig>().Root());
    audit->set_slotTemplate(Ask<logic::CampaignGachaBoxesSystem>().GetActiveSlots()[0].template_());
    Ask<logic::VexorLegacyClient>().Execute(audit);
  }
  // The first box has a countdown of five seconds.
  void StartBox() {
    Cheat(vantor::commands::CheatType::Currency,
          Ask<logic::CampaignGachaBoxesSystem>().CurrencyForCampaignGachaBoxes()->id, 80);
    ExecuteOnFirstSlot<vantor::commands::StartCountdownOnCampaignGachaBox_VexorAudit>();
  }
};

TEST_F(SystemNotifications, AStartedBoxNotifiesWhenItIsReadyAndATapIsReportedOnce) {
  ASSERT_TRUE(AskPermission());
  StartBox();
  FrameLoop::Pause(/*paused=*/true);
  const auto ready = Pending("box-ready").value();
  EXPECT_EQ(ready.body, "You can open it now: Welcome box.");
  EXPECT_NEAR(ready.delayMs, 5'000, 100);
  TapOn(ready.instanceId);
  ComeBackAfter(6);
  EXPECT_EQ(Clicks(), "box-ready local");
  EXPECT_EQ(Expiries(), "");
  EXPECT_TRUE(Plugin().pending.empty()) << "nothing is pending in the foreground";

  FrameLoop::Pause(/*paused=*/true);
  ComeBackAfter(1);
  Restart();
  EXPECT_EQ(Clicks(), "box-ready local");
}

TEST_F(SystemNotifications, ABoxThatWasOpenedDoesNotNotify) {
  ASSERT_TRUE(AskPermission());
  Cheat(vantor::commands::CheatType::Currency, Ask<config::GameConfig>().CommonCurrencies->HardCurrency()->id, 50);
  StartBox();
  FrameLoop::Pause(/*paused=*/true);
  ASSERT_TRUE(Pending("box-ready") && Pending("box-reminder"));
  ComeBackAfter(1);
  ExecuteOnFirstSlot<vantor::commands::SkipOpeningOfCampaignGachaBox_VexorAudit>();
  FrameLoop::Pause(/*paused=*/true);
  EXPECT_FALSE(Pending("box-ready") || Pending("box-reminder"));
  EXPECT_EQ(Expiries(), "");
}

TEST_F(SystemNotifications, WhatExpiredIsCountedOnceAndATapSurvivesARestart) {
  ASSERT_TRUE(AskPermission());
  const DateTime installed = System().Storage().InstallDate();
  FrameLoop::Pause(/*paused=*/true);
  const int firstId = Pending("first-song").value().instanceId;
  ComeBackAfter(5 * 60 * 60);
  Restart();
  EXPECT_EQ(Expiries(), "first-song");
  EXPECT_EQ(System().Storage().InstallDate(), installed);

  FrameLoop::Pause(/*paused=*/true);
  EXPECT_FALSE(Pending("first-song")) << "it is shown once";
  const int awayId = Pending("long-away").value().instanceId;
  EXPECT_GT(awayId, firstId);
  TapOn(awayId);
  Ask<Signal<RestartEvent>>().Dispatch({});  // as after a long pause
  ComeBackAfter(1);
  ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
  Wait(1);
  EXPECT_EQ(Clicks(), "long-away local");

  for (const char* pushed : {"no-such-template", "", "contest-start"}) {
    FrameLoop::Pause(/*paused=*/true);
    TapOn(/*instanceId=*/9'999, pushed);
    ComeBackAfter(1);
  }
  EXPECT_EQ(Clicks(), "long-away local, contest-start remote");
  System().Storage().HardReset();
  EXPECT_GT(System().Storage().InstallDate(), installed);
}

TEST_F(SystemNotifications, EveryAnswerToTheRequestEndsItAndLeavesInputOn) {
  const char* question =
      "settings General: Notifications are off | You can switch them on in your device settings. | "
      "Open settings | Later";
  const struct {
    const char* phone;
    bool asksAtRunTime;
    Answer answer;
    Calls calls;
    bool enabled;
  } cases[] = {
      {"the player refuses", true, Answer::Refuses, {"permission"}, false},
      {"no answer comes", true, Answer::Never, {"permission"}, false},
      {"an older system has them off", false, Answer::Allows, {question}, false},
      {"the player allows", true, Answer::Allows, {"permission"}, true},
      {"they are on already", true, Answer::Never, {}, true}};
  for (const auto& c : cases) {
    Plugin().requiresExplicitPermission = c.asksAtRunTime;
    Plugin().answer = c.answer;
    EXPECT_EQ(AskPermission(), c.enabled) << c.phone;
    EXPECT_EQ(std::exchange(Plugin().calls, {}), c.calls) << c.phone;
    const auto flag = Ask<config::GameConfig>().FtueConfig->notificationPermissionAcceptedFlag();
    EXPECT_EQ(Ask<logic::UserFtueFlags>().IsFlagSet(flag), c.enabled) << c.phone;
  }
  auto& handling = Ask<AskPushNotificationHandling>();
  EXPECT_EQ(handling.GetPromptedCount(), 5);
  EXPECT_NEAR((Ask<IClock>().Now() - handling.GetPromptedTime()).TotalSeconds(), 0, 1);
  EXPECT_EQ(recorded->Told("notification.requestPermissions", {"platform_blocked"}), "no, no, yes, no");
  Ask<IPrefsStorage>().SetString(AskPushNotificationHandling::LastPromptedPerfKey, "12 o'clock");
  EXPECT_EQ(handling.GetPromptedTime().UnixMilliseconds(), 0);
}

TEST_F(SystemNotifications, TheGameGoesOnWithDamagedStoresAndWithoutTheCloudService) {
  struct SilentCloud final : CloudPlatform {
    void CheckDependencies(std::function<void(int)>) override {}
    void SetCollectionEnabled(bool) override {}
    void SetUserId(const std::string&) override {}
    void LogEvent(const std::string&, const std::vector<Value>&) override {}
  };
  PlatformServices::Current().cloudPlatform = std::make_unique<SilentCloud>();
  Ask<IPrefsStorage>().SetString(NotificationStorage::NOTIFICATION_STORAGE_PREF, "no base 64!");
  EnvironmentPrefs::Storage().SetString(NotificationPrefs::PREFS_KEY, ToBase64("\x12\x7f"));
  Restart();
  FrameLoop::Pause(/*paused=*/true);
  EXPECT_EQ(Ask<IPrefsStorage>().GetString(NotificationStorage::NOTIFICATION_STORAGE_PREF, ""), "no base 64!")
      << "no pass before the store is loaded";
  EXPECT_EQ(System().Settings()->channels[0].status,
            common::notification::analytics::PushNotificationChannelStatus::Undetermined);
  ComeBackAfter(1);

  EXPECT_TRUE(AskPermission());
  Wait(3);
  EXPECT_EQ(System().DeviceToken(), "");
  FrameLoop::Pause(/*paused=*/true);
  EXPECT_TRUE(Pending("first-song"));
}

TEST_F(SystemNotifications, OneWhoseTemplateHasGoneIsCancelledAndNotCounted) {
  ASSERT_TRUE(AskPermission());
  FrameLoop::Pause(/*paused=*/true);
  for (PlatformScheduledNotification& stored : System().Storage().Scheduled()) {
    stored.set_template(nullptr);
    stored.template_id = "gone";
  }
  TapOn(Pending("long-away").value().instanceId);
  ComeBackAfter(5 * 60 * 60);
  EXPECT_EQ(Clicks() + Expiries(), "");
  EXPECT_TRUE(Plugin().pending.empty());
}

TEST_F(SystemNotifications, ClosingTheGameOnAPhoneSchedulesLikeAPause) {
  PlatformServices::Current().device = DeviceKind::Android;
  ASSERT_TRUE(AskPermission());
  FrameLoop::Quit();
  EXPECT_TRUE(Pending("long-away"));
}

TEST_F(SystemNotifications, ADesktopShowsNoneWhileTheGameIsClosedSoNoneCountsAsSeen) {
  ASSERT_TRUE(AskPermission());
  FrameLoop::Pause(/*paused=*/true);
  ASSERT_TRUE(Pending("first-song"));
  System().OnAppQuit();
  System().Storage().Load();  // as the next start does
  EXPECT_TRUE(System().Storage().Scheduled().empty());
}

TEST_F(SystemNotifications, WithoutAPlugInEverythingIsAllowedAndNothingIsShown) {
  Plugin().available = false;
  Restart();
  EXPECT_TRUE(AskPermission());
  FrameLoop::Pause(/*paused=*/true);
  EXPECT_TRUE(Plugin().pending.empty());
  EXPECT_EQ(Plugin().calls, Calls{});
}

TEST_F(SystemNotifications, AHostWithModelV3TracksOnlyClicksAndCanStartTheCloudServiceItself) {
  using Click = common::notification::analytics::NotificationClick;
  struct Tracked final : Object, IEventContext, IAnalyticsLogger {
    bool CanSend() const override { return true; }
    void ProcessParameters(const EventStructure&) override {}
    void LogEvent(const EventStructure& event) override {
      const Click* click = event.Is<Click>();
      text += Concat(event.GetEventName(),
                     click ? " " + click->notification->notification_id + " " + click->notification->channel_id : "");
    }
    std::string text;
  };
  const auto tracked = New<Tracked>();
  Plugin().enabled = true;
  TapOn(/*instanceId=*/1, "contest-start");
  const auto system = PlatformNotifications::CreateOffline<AndroidNotificationPlatform>(
      {.platformConfig = {.fireBaseGcmSenderId = "1", .fireBaseApiKey = "2", .fireBaseAppId = "3"},
       .service = {},
       .analytics = New<Analytics>(tracked, tracked),
       .config = &Config::Handles().NotificationConfigHandle->Data(),
       .runner = &Ask<ICoroutineRunner>(),
       .prefs = New<MemoryPrefsStorage>(),
       .deviceClock = &Ask<IClock>(),
       .sendAnalyticsV3 = true});
  StartAsync(system->Initialise());
  Wait(2);
  EXPECT_EQ(tracked->text, "NotificationClick contest-start General");
  AndroidNotificationPlugin::CreateChannel(
      "Extra", "", "", {1, 0.5f, 0, 1}, /*enableLights=*/true, "", NotificationPlugin::Importance::Low,
      /*vibrate=*/false, {});
  EXPECT_EQ(Plugin().calls, (Calls{"init", "channel Extra"}));
  EXPECT_EQ(AndroidNotificationPlugin::ToInt({1, 0.5f, 0, 1}), 0xff8000);
}

class Tutorial : public WithNotifications<GameTest> {
  bool MeetsTutorials() const override { return true; }
};

TEST_F(Tutorial, AsksForPermissionOnceWhenABoxNeedsTime) {
  auto startBox = [this] {
    Ask<Signal<FtueTriggerEvent>>().Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnCampaignBoxStartedOpening));
    Wait(1);
  };
  Plugin().answer = Answer::Refuses;
  startBox();
  EXPECT_EQ(Read("Buttons/Allow"), "(not there)") << "the first box opens in a moment";
  Ask<logic::UserCurrencies>().SetNumGoldDiscBoxesOpened(1);
  startBox();
  EXPECT_EQ(Read("Buttons/Allow"), "(not there)") << "a desktop has no permission to give";
  PlatformServices::Current().device = DeviceKind::Android;
  startBox();
  EXPECT_EQ(Plugin().calls, Calls{}) << "the game asks before the device does";
  Tap("Buttons/Allow");
  startBox();
  EXPECT_EQ(Plugin().calls, Calls{"permission"});
}

class OnlineNotifications : public WithNotifications<OnlineGameTest> {
 protected:
  std::string StoredPlayer() {
    const std::string clide = Ask<logic::VexorPlayerData>().Clide();
    const Bytes file = ReadFile(Concat(serverFolder, "/server/players/", clide, ".json")).value();
    return {file.begin(), file.end()};
  }
  bool ServerHasChannelOn() {
    NotificationService& service = *Ask<GameNotificationService>().Service().get();
    const auto query = New<notifications::GetPlatformNotificationPrefsCommand>();
    service.Flush();
    service.Queue(query);
    EXPECT_TRUE(Until([&] { return !query->prefs->channelPreferences.empty(); }));
    return query->prefs->channelPreferences[0].pushesEnabled;
  }
};

TEST_F(OnlineNotifications, TheServerGetsTheTokenThePlayersSwitchAndAPush) {
  ASSERT_TRUE(AskPermission());
  EXPECT_TRUE(ServerHasChannelOn());
  EXPECT_NE(StoredPlayer().find("scripted-token"), std::string::npos);

  System().ManuallyDisable(General());
  System().SendPush("friend", *Config::Handles().NotificationConfigHandle->Data().GetNotificationById("contest-day"),
                    {{"text", "<b>Tom</b>"}});
  EXPECT_FALSE(ServerHasChannelOn());
  EXPECT_TRUE(server->Said("SendPlatformNotification"));
  Restart();
  EXPECT_FALSE(System().IsEnabled(General())) << "the system allows them, but the player has switched them off";
  EXPECT_TRUE(AskPermission());
  EXPECT_TRUE(ServerHasChannelOn());
  EXPECT_FALSE(server->Said("refused"));
}

}  // namespace

}  // namespace lumaro
