#pragma once
#include "engine/app/PlatformServices.h"

namespace engine {

// Services for tests. They record their calls, and return the answers that a test sets. By default they answer like a
// device that lacks the service. To set an answer:
//   As<ScriptedAds>(PlatformServices::Current().ads.get())->fills = false;

struct ScriptedClipboard final : Clipboard {
  std::string text;
  void Set(const std::string& copied) override { text = copied; }
  std::string Get() override { return text; }
};

struct ScriptedHomeScreen final : HomeScreen {
  int shown = 0;
  void Show() override { ++shown; }
};

struct ScriptedLockScreen final : LockScreen {
  int cleared = 0;
  std::string error;  // if not empty, clearing fails with this message
  void ClearWindowFlags(Callback<std::string> failed) override;
};

struct ScriptedUrlOpener final : UrlOpener {
  std::vector<std::string> opened;
  bool works = true;
  bool Open(const std::string& url) override {
    opened.push_back(url);
    return works;
  }
};

struct ScriptedLocale final : Locale {
  std::string language = "en", languageId = "en", region = "GB";
  std::string Language() override { return language; }
  std::string LanguageId() override { return languageId; }
  std::string Region() override { return region; }
};

struct ScriptedSoftKeyboard final : SoftKeyboard {
  int coveredHeight = 0, inputLineHeight = 0;
  int CoveredHeight() override { return coveredHeight; }
  int InputLineHeight() override { return inputLineHeight; }
};

struct ScriptedConnectivity final : Connectivity {
  NetworkReachability reachability = NetworkReachability::ViaLocalNetwork;
  NetworkReachability Reachability() override { return reachability; }
};

struct ScriptedPower final : Power {
  float level = 1, percent = 0, celsius = 0;
  bool charging = false;
  float Level() override { return level; }
  bool Charging() override { return charging; }
  void Sensors(float& percentNow, float& celsiusNow) override {
    percentNow = percent;
    celsiusNow = celsius;
  }
};

struct ScriptedHaptics final : Haptics {
  bool hasAmplitudeControl = false;
  std::vector<std::pair<std::int64_t, std::int32_t>> vibrations;  // ms, amplitude
  bool HasAmplitudeControl() override { return hasAmplitudeControl; }
  void Vibrate(std::int64_t ms, std::int32_t amplitude) override;
  void Stop() override { vibrations.emplace_back(0, 0); }
};

struct ScriptedAudioOutput final : AudioOutput {
  std::optional<Info> info = Info{{3}, {"Wired headset"}, 1};
  std::optional<Info> Query() override { return info; }
};

struct ScriptedDisplayRate final : DisplayRate {
  float chosen = 0, asked = 0;
  float SetPreferredRate(float hertz) override {
    asked = hertz;
    return chosen;
  }
};

struct ScriptedVitals final : Vitals {
  std::optional<Exit> lastExit;
  bool watching = false;
  std::string hangReport;
  std::optional<Exit> LastExit() override { return lastExit; }
  void WatchForHangs(int pollMs, int timeoutMs) override { watching = true; }
  void StopWatching() override { watching = false; }
  std::string HangReport() override { return std::exchange(hangReport, {}); }
};

struct ScriptedShareSheet final : ShareSheet {
  std::vector<std::string> shared;  // the files of the last call
  std::vector<std::string> Share(const std::string& subject, const std::string& text,
                                 const std::vector<std::string>& files) override;
};

struct ScriptedReview final : Review {  // answers in the next frame
  std::string error;
  int launches = 0;
  void Request(Callback<std::string, std::string> errorAndInfo) override;
  void Launch(const std::string& info, Callback<std::string> done) override;
};

struct ScriptedAdvertisingId final : AdvertisingId {
  std::optional<std::string> id;  // nullopt: not supported
  bool Request(Callback<std::string, bool, std::string> done) override;
};

struct ScriptedGrouping final : Grouping {
  std::string persona, error = "not supported", token;
  bool done = true;
  void Start(const std::string& started) override { persona = started; }
  bool Done() override { return done; }
  std::string Error() override { return error; }
  std::string Token() override { return token; }
};

struct ScriptedGoogleSignIn final : GoogleSignIn {
  Account account{"Canceled", "", ""};
  bool signedIn = false;  // SignInSilently only succeeds if this is true
  bool answers = true;
  void Configure(const std::string& webClientId, bool wantsIdToken) override {}
  void SignIn(Callback<Account> done) override;
  void SignInSilently(Callback<Account> done) override;
  void SignOut() override { signedIn = false; }
};

// Shows nothing. A test raises the events of a page:  web.events.started("https://...")
struct ScriptedWebView final : WebView {
  Events events;
  std::vector<std::string> loaded;  // addresses; evaluated scripts begin with "javascript:"
  Margins margins;
  bool exists = false, visible = false, canGoBack = false, canGoForward = false;
  void Create(const Events& wanted, bool transparent, const std::string& userAgent) override {
    events = wanted;
    exists = true;
  }
  void Destroy() override {
    events = {};
    exists = false;
  }
  void Load(const std::string& url) override { loaded.push_back(url); }
  void Evaluate(const std::string& script) override { loaded.push_back("javascript:" + script); }
  void ClearCookies() override {}
  void SetMargins(const Margins& wanted) override { margins = wanted; }
  void SetVisible(bool wanted) override { visible = wanted; }
  void SetAlertsEnabled(bool enabled) override {}
  void SetScrollbarsVisible(bool wanted) override {}
  void SetTextZoom(int percent) override {}
  void GoBack() override { loaded.push_back("back"); }
  void GoForward() override { loaded.push_back("forward"); }
  void Reload() override { loaded.push_back("reload"); }
  bool IsInitialised() override { return exists; }
  bool CanGoBack() override { return canGoBack; }
  bool CanGoForward() override { return canGoForward; }
};

struct ScriptedSupportSdk final : SupportSdk {
  int status = kSupportFailed;
  std::vector<Update> updates;
  std::vector<std::string> calls;
  Callback<> paused, resumed;
  bool isPageOpen = false;
  int Status() override { return status; }
  void Create(Callback<> whenPaused, Callback<> whenResumed) override {
    paused = whenPaused;
    resumed = whenResumed;
  }
  void Destroy() override {
    paused = resumed = {};
    isPageOpen = false;
  }
  void SetIdentity(const std::string& token) override { calls.push_back("identity"); }
  void SetLocale(const std::string& locale) override { calls.push_back("locale " + locale); }
  void RequestUpdates(Callback<std::vector<Update>> done) override;
  void SetHiddenFields(const std::map<std::int64_t, std::string>& fields) override { calls.push_back("fields"); }
  void OpenPanel() override { Open("panel"); }
  void OpenHelpCentre() override { Open("help centre"); }
  void PressClose() override;
  void ClearStorage() override { calls.push_back("clear storage"); }
  void ClearUser() override { calls.push_back("clear user"); }

 private:
  void Open(const std::string& what);
};

// Asks the player for permission, and shows nothing. A test reads `pending`, and sets `launch` to simulate a tap.
struct ScriptedNotificationPlugin final : NotificationPlugin {
  enum class Answer { Allows, Refuses, Never };
  bool available = true;
  bool requiresExplicitPermission = true;
  bool enabled = false;
  Answer answer = Answer::Allows;        // the player's answer, in the frame after the request
  std::string token = "scripted-token";  // empty: no token arrives
  std::optional<Launch> launch;
  std::vector<Notification> pending;
  // "init", "permission", "channel General", "settings General: TITLE | TEXT | SHOW | LATER"
  std::vector<std::string> calls;

  bool IsAvailable() override { return available; }
  void Init(const std::string&, const std::string&, const std::string&) override { calls.push_back("init"); }
  bool RequiresExplicitPermission() override { return requiresExplicitPermission; }
  bool AreNotificationsEnabled(const Channel&) override { return enabled; }
  void RequestNotificationPermission(Callback<> answered) override;
  void ShowSystemSettings(const std::string& channelId, const SettingsPrompt& prompt) override {
    calls.push_back(Concat("settings ", channelId, ": ", prompt.title, " | ", prompt.promptMessage, " | ",
                           prompt.showButtonLabel, " | ", prompt.laterButtonLabel));
  }
  void CreateChannel(const Channel& channel, const ChannelDetails&) override {
    calls.push_back("channel " + channel.id);
  }
  void SetNotification(const Notification& notification) override { pending.push_back(notification); }
  void CancelPendingNotification(const std::string& view, int instanceId) override;
  void ClearShowingNotifications() override {}
  std::optional<Launch> TakeLaunch() override { return std::exchange(launch, std::nullopt); }
  void RequestDeviceToken(Callback<std::string> received) override;
};

// Each ad is loaded in the frame after the request, and is finished in the frame after it was shown.
// The unit "TEST_INVALID_ID" never loads.
struct ScriptedAds final : Ads {
  bool fills = true;    // false: no ad is available
  bool watched = true;  // false: the player closes the ad too early and gets no reward
  int clicks = 0;       // how often the player clicks on each ad
  double revenue = 0.01;
  Func<Task<bool>> play;  // if set, shows something for each ad, and its result replaces `watched`
  static Task<bool> PlayForEver();
  int debuggerShown = 0;
  bool isVerbose = false;
  std::vector<std::string> shown;  // the placements
  void Initialise(const std::string& userId, bool hasConsent, Callback<> done) override;
  void SetEvents(AdFormat format, const Events& wanted) override { For(format).events = wanted; }
  bool IsReady(AdFormat format, const std::string& unit) override {
    return std::ranges::count(For(format).ready, unit) > 0;
  }
  void Load(AdFormat format, const std::string& unit) override;
  void Show(AdFormat format, const std::string& unit, const std::string& placement) override;
  void ShowDebugger() override { ++debuggerShown; }
  void SetVerbose(bool verbose) override { isVerbose = verbose; }

 private:
  struct Format {
    Events events;
    std::vector<std::string> ready;
  };
  Format& For(AdFormat format) { return formats[static_cast<int>(format)]; }
  Format formats[2];
};

struct ScriptedAttribution final : Attribution {
  std::string installId = "desktop-install", deepLink;  // the first subscriber receives the link, once
  std::string uninstallToken;
  Listener listener;
  std::vector<std::string> events;
  void SetLinkDomains(const std::vector<std::string>& domains) override {}
  void SetDebug(bool debug) override {}
  void Init(const std::string& developerKey, const std::string& storeId, const Listener& wanted) override {
    listener = wanted;
  }
  void SetHost(const std::string& prefix, const std::string& name) override {}
  void SetCustomerId(const std::string& id) override {}
  void Start() override {}
  void SubscribeDeepLinks() override;
  void SendEvent(const std::string& name, const std::map<std::string, std::string>& values) override {
    events.push_back(name);
  }
  void SetUninstallToken(const std::string& token) override { uninstallToken = token; }
  std::string InstallId() override { return installId; }
};

// A phone whose player first gives permission and then subscribes.
struct ScriptedMusicLibrary final : MusicLibrary {
  enum class State { Missing, Undetermined, Denied, Eligible, Subscribed };
  State state = State::Missing;
  bool allows = true;    // the player's answer to the permission request
  int signupResult = 0;  // any other value: the sign-up fails with this error
  std::string userToken = "scripted-music-user";
  int tokenResult = 0;

  bool IsThere() override { return state != State::Missing; }
  bool IsStandIn() override { return true; }
  int AuthorisationStatus() override;
  void RequestAuthorisation(Callback<int> status) override;
  void RequestUserToken(const std::string& developerToken,
                        Callback<std::string, int, int> tokenResultAndError) override;
  void RequestCapabilities(Callback<int, int, int> capabilitiesResultAndError) override;
  void PresentSignup(Callback<int, int> resultAndError) override;
};

struct ScriptedCloudPlatform final : CloudPlatform {
  int status = kCloudAvailable;
  std::vector<std::string> events;
  void CheckDependencies(std::function<void(int)> done) override { done(status); }
  void SetCollectionEnabled(bool enabled) override {}
  void SetUserId(const std::string& id) override {}
  void LogEvent(const std::string& name, const std::vector<Value>& values) override { events.push_back(name); }
};

}  // namespace engine
