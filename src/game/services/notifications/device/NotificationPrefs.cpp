#include "game/services/notifications/device/NotificationPrefs.h"

#include "core/text/Base64.h"
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "game/config/EnvironmentPrefs.h"
#include "game/services/notifications/NotificationCommands.h"
#include "game/services/notifications/NotificationService.h"
#include "game/text/Lang.h"
#include "net/hub/RpcServices.h"

namespace lumaro {

using common::notification::model::PlatformNotificationPref;

NotificationPrefs::NotificationPrefs(Ptr<NotificationConfig> database, Weak<NotificationService> notificationService)
    : notificationConfig(std::move(database)),
      service(std::move(notificationService)),
      prefs(New<PlatformNotificationPref>()) {}

void NotificationPrefs::LoadPrefs() {
  try {
    const Bytes stored = FromBase64(EnvironmentPrefs::Storage().GetString(PREFS_KEY, ""));
    prefs = FromBytes<PlatformNotificationPref>(stored, notificationConfig->Root());
  } catch (const Error& failure) {
    Logger::WarnCh(kNotificationsChannel, "Failed to load notification prefs", failure.what());
  }
  for (const PlatformNotificationChannel& channel : notificationConfig->Channels) GetOrCreatePref(channel);
  List<ChannelPref> kept;
  for (ChannelPref& pref : prefs->channelPreferences)
    if (notificationConfig->GetChannelById(pref.channel_id) && FindPref(pref.channel_id) == &pref) kept.Add(&pref);
  prefs->channelPreferences = std::move(kept);
  prefs->language = Lang::Language();
  SavePrefs();
}

void NotificationPrefs::SavePrefs() {
  EnvironmentPrefs::Storage().SetString(PREFS_KEY, ToBase64(ToBytes(*prefs)));
  if (!service) return;
  shouldSavePrefs = !service->Parent().IsOnline();
  if (!shouldSavePrefs) service->Queue(New<notifications::SetPlatformNotificationPrefsCommand>(prefs));
}

void NotificationPrefs::OnOnline() {
  if (shouldSavePrefs) SavePrefs();
}

bool NotificationPrefs::IsManuallyDisabled(const PlatformNotificationChannel& channel) const {
  const ChannelPref* pref = FindPref(channel.id);
  return pref && !pref->pushesEnabled;
}

void NotificationPrefs::SetManuallyDisable(const PlatformNotificationChannel& channel, bool disabled) {
  ChannelPref& pref = GetOrCreatePref(channel);
  if (pref.pushesEnabled != disabled) return;
  pref.pushesEnabled = !disabled;
  SavePrefs();
}

NotificationPrefs::ChannelPref* NotificationPrefs::FindPref(const std::string& channelId) const {
  for (ChannelPref& pref : prefs->channelPreferences)
    if (pref.channel_id == channelId) return &pref;
  return nullptr;
}

NotificationPrefs::ChannelPref& NotificationPrefs::GetOrCreatePref(const PlatformNotificationChannel& channel) {
  if (ChannelPref* known = FindPref(channel.id)) return *known;
  auto created = New<ChannelPref>(notificationConfig->Root());
  created->channel_id = channel.id;
  created->pushesEnabled = true;
  prefs->channelPreferences.Add(created);
  return *created;
}

}  // namespace lumaro
