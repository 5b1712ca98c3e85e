#include "game/services/notifications/device/PlatformNotifications.h"

#include "engine/assets/SceneManager.h"
#include "game/services/notifications/NotificationCommands.h"
#include "game/services/notifications/NotificationService.h"
#include "game/services/notifications/schedulers/StandardSchedulers.h"
#include "game/text/Lang.h"
#include "model/common.notification.analytics.h"
#include "net/hub/RpcServices.h"

namespace lumaro {

// With the whole token, anyone who reads the log could send notifications.
static constexpr std::size_t kLoggedTokenLength = 6;

Ref<PlatformNotifications> PlatformNotifications::Create(Ref<INotificationPlatform> backEnd, const Parts& parts) {
  SceneObject* object = SceneObject::Create("NotificationPlatform");
  KeepAcrossSceneLoads(*object);
  auto* created = object->AddComponent<PlatformNotifications>();
  created->Setup(std::move(backEnd), parts);
  return created;
}

void PlatformNotifications::Setup(Ref<INotificationPlatform> backEnd, const Parts& parts) {
  platform = std::move(backEnd);
  notificationConfig = parts.config;
  service = parts.service;
  runner = parts.runner;
  autoPauseResume = parts.platformConfig.autoPauseResume;
  analytics = {parts.analytics, parts.sendAnalyticsV3};
  storage = New<NotificationStorage>(parts.prefs, parts.deviceClock, notificationConfig->Root());
  prefs = New<NotificationPrefs>(notificationConfig, service);
  platform->Init(storage, notificationConfig, parts.platformConfig);

  selector = New<PlatformNotificationSelector>(notificationConfig->abTest);
  AddScheduler(New<RetentionScheduler>(selector, notificationConfig));
  AddScheduler(New<PeriodicScheduler>(selector, notificationConfig));
  AddScheduler(New<AdhocScheduler>());
  if (service) service->Parent().OnOnline.Add(this, &PlatformNotifications::OnOnline);
}

Task<> PlatformNotifications::Initialise() {
  prefs->LoadPrefs();
  storage->Load();
  co_await CheckNotifications();
  co_await Warmup();
  initialised = true;
  if (isInBackground && autoPauseResume) Pause();  // the app's pause came too early
}

Task<> PlatformNotifications::Warmup() {
  for (PlatformNotificationTemplate& notification : notificationConfig->Notifications)
    co_await platform->Warmup(&notification);
}

Task<> PlatformNotifications::WaitForReady() {
  while (!initialised) co_await NextFrame();
}

void PlatformNotifications::Dispose() {
  initialised = false;  // the session's services are destroyed, so a pause in this frame must not run the schedulers
  Destroy(Owner());
}

void PlatformNotifications::OnOnline() {
  prefs->OnOnline();
  SendToken();
}

void PlatformNotifications::OnAppPause(bool paused) {
  isInBackground = paused;
  if (!autoPauseResume) return;
  if (paused) Pause();
  else Resume();
}

// Closing a desktop's window causes no pause. After a pause, nothing may be scheduled again, because notifications that
// have expired since then would be lost.
void PlatformNotifications::OnAppQuit() {
  if (!autoPauseResume) return;
  if (!platform->ShowsWhileGameIsClosed()) ForgetWaiting();
  else if (!isInBackground) Pause();
}

// They will never be shown, so the next start must not count them as seen.
void PlatformNotifications::ForgetWaiting() {
  if (!initialised) return;
  const List<PlatformScheduledNotification> scheduled = storage->Scheduled();
  for (std::size_t i = scheduled.size(); i-- > 0;)
    if (scheduled[i].scheduleTime() > storage->Now()) storage->Delete(scheduled[i]);
  storage->Save();
}

// ---- Permission

Task<> PlatformNotifications::Enable(Ptr<Channel> channel, bool showTip) {
  co_await WaitForReady();
  SetManuallyDisable(*channel, /*disabled=*/false);
  co_await CheckPermissions();
  if (!IsEnabled(*channel)) co_await RequestPermissions(channel, showTip);
}

void PlatformNotifications::ManuallyDisable(const Channel& channel) {
  SetManuallyDisable(channel, /*disabled=*/true);
  runner->StartCoroutine(CheckPermissions());
}

void PlatformNotifications::SetManuallyDisable(const Channel& channel, bool disabled) {
  prefs->SetManuallyDisable(channel, disabled);
  analyticsChanged = true;
}

Task<> PlatformNotifications::CheckPermissions() {
  Logger::InfoCh(kNotificationsChannel, "Checking permissions");
  hasRegisteredBefore = false;
  co_await platform->CheckPermissions({this, &PlatformNotifications::OnPermission});
  AnalyticsTrackPermissions();
  runner->StartCoroutine(RegisterToken());
}

void PlatformNotifications::OnPermission(const Channel& channel, NotificationPermissionState state) {
  using enum NotificationPermissionState;
  Logger::InfoCh(kNotificationsChannel, channel.id, "Permissions", EnumName(state));
  const bool isSwitchedOff = IsManuallyDisabled(channel);
  SetChannelEnabled(channel, !isSwitchedOff && state == Authorized);
  if (isSwitchedOff) Logger::InfoCh(kNotificationsChannel, "notifications manually disabled");
  if (state == Authorized || state == Denied) hasRegisteredBefore = true;
}

void PlatformNotifications::SetChannelEnabled(const Channel& channel, bool isEnabled) {
  if (IsEnabled(channel) == isEnabled) return;
  if (isEnabled) enabledChannelIds.Add(channel.id);
  else enabledChannelIds.erase(channel.id);
  analyticsChanged = true;
  OnEnabled.Dispatch(channel, isEnabled);
}

void PlatformNotifications::AnalyticsTrackPermissions() {
  if (std::exchange(analyticsChanged, false)) analytics.TrackPermissions(AnyChannelEnabled());
}

static NotificationPrompt TipOf(const PlatformNotificationChannel& channel) {
  return {Lang::Tran(channel.requestPermissionsTipTitle()), Lang::Tran(channel.requestPermissionsTip()),
          Lang::Tran(channel.requestPermissionsTipTitleOk()), Lang::Tran(channel.requestPermissionsTipTitleCancel())};
}

static NotificationPrompt SettingsPromptOf(const PlatformNotificationChannel& channel) {
  return {Lang::Tran(channel.requestSettingsTitle()), Lang::Tran(channel.requestSettingsBody()),
          Lang::Tran(channel.requestSettingsOk()), Lang::Tran(channel.requestSettingsCancel())};
}

Task<> PlatformNotifications::RequestPermissions(Ptr<Channel> channel, bool showPrompt) {
  analytics.TrackRequestPermissions(/*platformBlocked=*/hasRegisteredBefore);
  bool allow = !showPrompt;
  Logger::InfoCh(kNotificationsChannel, "RequestPermissions for channel id:", channel->id, ", showPrompt:", showPrompt,
                 ", allowNotifications:", allow, ", hasRegisteredBefore:", hasRegisteredBefore);
  if (showPrompt) allow = co_await platform->ShowRegisterPrompt(TipOf(*channel));
  if (!allow) co_return;
  using enum NotificationRequestPermissionResult;
  switch (platform->RequestPermissionAction(*channel, hasRegisteredBefore)) {
    case NeedToRequestPermissionNow: co_await RequestPermissions(); break;
    case NeedToShowPlatformSettingsPrompt: platform->ShowSystemSettings(SettingsPromptOf(*channel), channel->id); break;
    case NoAction: break;
  }
}

Task<> PlatformNotifications::RequestPermissions() {
  analytics.TrackPermissionRequested();
  co_await platform->Register();
  co_await CheckPermissions();
}

Ptr<common::notification::analytics::PushNotificationSettings> PlatformNotifications::Settings() const {
  namespace records = common::notification::analytics;
  using Status = records::PushNotificationChannelStatus;
  auto settings = New<records::PushNotificationSettings>();
  for (const Channel& channel : notificationConfig->Channels) {
    auto entry = New<records::PushNotificationChannel>();
    entry->id = channel.id;
    if (initialised) entry->status = IsEnabled(channel) ? Status::Enabled : Status::Disabled;
    settings->channels.Add(entry);
  }
  return settings;
}

// ---- The app goes to the background

// Does nothing before the storage is loaded. Otherwise an empty storage would replace the install date, the counters
// and the ids.
void PlatformNotifications::Schedule() {
  if (!initialised) return;
  ClearAll();
  schedulers.Schedule(*storage);
  const List<PlatformScheduledNotification> wanted = storage->Scheduled();
  for (std::size_t i = wanted.size(); i-- > 0;) {
    const PlatformScheduledNotification& notification = wanted[i];
    const bool isValid = IsValid(notification.template_(), notification.scheduleTime());
    Logger::InfoCh(kNotificationsChannel, isValid ? "Scheduled" : "Ignored", notification.template_id,
                   notification.scheduleTime().ToString());
    if (isValid) platform->Schedule(notification);
    else storage->Delete(notification);
  }
  storage->Save();
}

bool PlatformNotifications::IsValid(const PlatformNotificationTemplate* notification, DateTime scheduleTime) const {
  if (!notification) {
    Logger::WarnCh(kNotificationsChannel, "localNotification Null");
    return false;
  }
  auto refuse = [notification](const char* reason) {
    Logger::WarnCh(kNotificationsChannel, reason, notification->id);
    return false;
  };
  auto isEmpty = [](const sharedlang::Translation* text) { return !text || Lang::Tran(text).empty(); };
  if (!notification->channel()) return refuse("no channel defined");
  if (!IsEnabled(*notification->channel())) return false;
  if (notification->icon.empty()) return refuse("icon not defined");
  if (isEmpty(notification->title())) return refuse("android title not defined");
  if (isEmpty(notification->body())) return refuse("android body not defined");
  if (isEmpty(notification->iosBody())) return refuse("ios body not defined");
  return scheduleTime >= storage->Now();
}

void PlatformNotifications::ClearAll() {
  platform->ClearAll();
  storage->DeleteAll();
}

// ---- The app returns

void PlatformNotifications::Resume() {
  if (initialised && runner) runner->StartCoroutine(CheckNotifications());
}

Task<> PlatformNotifications::CheckNotifications() {
  Logger::InfoCh(kNotificationsChannel, "Check Notifications");
  co_await CheckPermissions();
  co_await platform->OnResume({this, &PlatformNotifications::OnOpened}, {this, &PlatformNotifications::OnExpired});
  ClearAll();
  storage->Save();  // otherwise, after a crash, the next start would report them again
}

void PlatformNotifications::OnOpened(const NotificationAction& action) {
  if (!action.notification) return;
  NotificationStorage::Stats& stats = storage->GetOrCreateStats(*action.notification);
  ++stats.seen;
  ++stats.actioned;
  launchedActions.push_back(action);
  OnNotification.Dispatch(action);
  analytics.TrackClick(action);
}

void PlatformNotifications::OnExpired(const PlatformScheduledNotification& scheduledNotification) {
  if (!scheduledNotification.template_()) return;  // the database no longer contains it
  ++storage->GetOrCreateStats(*scheduledNotification.template_()).seen;
  analytics.TrackExpired(scheduledNotification);
}

// ---- Push notifications

Task<> PlatformNotifications::RegisterToken() {
  if (isRegisteringToken || notificationConfig->disablePush || !mayRequestToken) co_return;
  isRegisteringToken = true;
  Logger::InfoCh(kNotificationsChannel, "Requesting Token");
  const std::string token = co_await platform->RequestToken();
  isRegisteringToken = false;
  if (token.empty() || token == deviceToken) co_return;
  deviceToken = token;
  hasSentToken = false;
  Logger::InfoCh(kNotificationsChannel, "Token", token.substr(0, kLoggedTokenLength));
  SendToken();
  OnDeviceTokenChanged.Dispatch(deviceToken);
}

void PlatformNotifications::SendToken() {
  if (hasSentToken || deviceToken.empty() || !service || !service->Parent().IsOnline()) return;
  service->Queue(New<notifications::RegisterPlatformTokenCommand>(deviceToken));
  hasSentToken = true;
}

void PlatformNotifications::SendPush(const std::string& clide, const PlatformNotificationTemplate& notification,
                                     const TextReplacements& replacements) {
  if (notificationConfig->disablePush || !service) return;
  service->Queue(New<notifications::SendPlatformNotificationCommand>(clide, notification.id, ToRecords(replacements)));
}

}  // namespace lumaro
