#include "engine/app/ScriptedServices.h"

namespace engine {

namespace {

// Answers that take a moment on a device come in a later frame, so no code can rely on an answer during the call.
template <class... A>
Task<> TellLater(Callback<A...> callback, std::type_identity_t<A>... values) {
  co_await NextFrame();
  if (callback) callback(values...);
}

struct AdScript {
  double revenue = 0;
  int clicks = 0;
  bool watched = true;
  Func<Task<bool>> play;
};

Task<> PlayAd(Ads::Events events, AdFormat format, std::string unit, AdScript script) {
  co_await NextFrame();
  if (events.displayed) events.displayed(unit);
  if (events.revenuePaid) events.revenuePaid({"scripted", unit, std::string(EnumName(format)), script.revenue});
  for (int click = 0; click < script.clicks && events.clicked; ++click) events.clicked(unit);
  co_await NextFrame();
  if (script.play) script.watched = co_await script.play();
  if (script.watched && format == AdFormat::Rewarded && events.rewarded) events.rewarded(unit, /*isValid=*/true);
  if (events.hidden) events.hidden(unit);
}

}  // namespace

void ScriptedLockScreen::ClearWindowFlags(Callback<std::string> failed) {
  ++cleared;
  if (!error.empty()) StartAsync(TellLater(failed, error));
}

void ScriptedHaptics::Vibrate(std::int64_t ms, std::int32_t amplitude) {
  if (vibrations.size() == 1000) vibrations.clear();  // limits the memory when a game runs for days
  vibrations.emplace_back(ms, amplitude);
}

std::vector<std::string> ScriptedShareSheet::Share(
    const std::string& subject, const std::string&, const std::vector<std::string>& files) {
  shared = files;
  Logger::InfoCh("App", Concat("To share, '", subject, "':"), files.empty() ? "no files" : files.front());
  return {};
}

void ScriptedReview::Request(Callback<std::string, std::string> errorAndInfo) {
  StartAsync(TellLater(errorAndInfo, error, "review"));
}

void ScriptedReview::Launch(const std::string&, Callback<std::string> done) {
  ++launches;
  StartAsync(TellLater(done, error));
}

bool ScriptedAdvertisingId::Request(Callback<std::string, bool, std::string> done) {
  if (id) StartAsync(TellLater(done, *id, /*isTrackingAllowed=*/true, ""));
  return id.has_value();
}

void ScriptedGoogleSignIn::SignIn(Callback<Account> done) {
  signedIn = !account.userId.empty();
  if (answers) StartAsync(TellLater(done, account));
}

void ScriptedGoogleSignIn::SignInSilently(Callback<Account> done) {
  if (answers) StartAsync(TellLater(done, signedIn ? account : Account{"SignInRequired", "", ""}));
}

void ScriptedSupportSdk::RequestUpdates(Callback<std::vector<Update>> done) { StartAsync(TellLater(done, updates)); }

void ScriptedSupportSdk::Open(const std::string& what) {
  calls.push_back(what);
  isPageOpen = true;
  if (paused) paused();
}

void ScriptedSupportSdk::PressClose() {
  calls.push_back("close");
  isPageOpen = false;
  if (resumed) resumed();
}

void ScriptedNotificationPlugin::RequestNotificationPermission(Callback<> answered) {
  calls.push_back("permission");
  if (answer == Answer::Never) return;
  enabled = answer == Answer::Allows;
  StartAsync(TellLater(answered));
}

void ScriptedNotificationPlugin::CancelPendingNotification(const std::string&, int instanceId) {
  std::erase_if(pending, [instanceId](const Notification& each) { return each.instanceId == instanceId; });
}

void ScriptedNotificationPlugin::RequestDeviceToken(Callback<std::string> received) {
  if (!token.empty()) StartAsync(TellLater(received, token));
}

Task<bool> ScriptedAds::PlayForEver() {
  for (;;) co_await NextFrame();
}

void ScriptedAds::Initialise(const std::string&, bool, Callback<> done) { StartAsync(TellLater(done)); }

void ScriptedAds::Load(AdFormat format, const std::string& unit) {
  Format& wanted = For(format);
  if (!fills || unit == "TEST_INVALID_ID") {
    StartAsync(TellLater(wanted.events.loadFailed, unit, /*no fill*/ 204));
    return;
  }
  wanted.ready.push_back(unit);
  StartAsync(TellLater(wanted.events.loaded, unit));
}

void ScriptedAds::Show(AdFormat format, const std::string& unit, const std::string& placement) {
  Format& wanted = For(format);
  auto ready = std::ranges::find(wanted.ready, unit);
  if (ready == wanted.ready.end()) {
    StartAsync(TellLater(wanted.events.displayFailed, unit, /*not ready*/ -24));
    return;
  }
  wanted.ready.erase(ready);
  shown.push_back(placement);
  StartAsync(PlayAd(wanted.events, format, unit, {revenue, clicks, watched, play}));
}

int ScriptedMusicLibrary::AuthorisationStatus() {
  constexpr int kNotDetermined = 0, kDenied = 1, kAuthorised = 3;
  if (state == State::Undetermined) return kNotDetermined;
  return state == State::Denied ? kDenied : kAuthorised;
}

void ScriptedMusicLibrary::RequestAuthorisation(Callback<int> status) {
  if (state == State::Undetermined) state = allows ? State::Eligible : State::Denied;
  StartAsync(TellLater(status, AuthorisationStatus()));
}

void ScriptedMusicLibrary::RequestUserToken(const std::string&, Callback<std::string, int, int> tokenResultAndError) {
  StartAsync(TellLater(tokenResultAndError, tokenResult == 0 ? userToken : "", tokenResult, 0));
}

void ScriptedMusicLibrary::RequestCapabilities(Callback<int, int, int> capabilitiesResultAndError) {
  constexpr int kPlayback = 1, kMaySubscribe = 2, kMayAddToLibrary = 256;
  const int capabilities = state == State::Subscribed ? kPlayback | kMayAddToLibrary : kMaySubscribe;
  StartAsync(TellLater(capabilitiesResultAndError, capabilities, 0, 0));
}

void ScriptedMusicLibrary::PresentSignup(Callback<int, int> resultAndError) {
  if (signupResult == 0) state = State::Subscribed;
  StartAsync(TellLater(resultAndError, signupResult, 0));
}

void ScriptedAttribution::SubscribeDeepLinks() {
  if (!deepLink.empty()) StartAsync(TellLater(listener.deepLinked, std::exchange(deepLink, {})));
}

}  // namespace engine
