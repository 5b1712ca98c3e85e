#pragma once
#include "game/services/notifications/NotificationRecords.h"
#include "game/text/Lang.h"

namespace lumaro {

// Returns a text in the player's language, with the notification's replacements.
inline std::string Translate(const PlatformScheduledNotification& notification, const sharedlang::Translation* tran) {
  if (!tran || notification.replacements.empty()) return Lang::Tran(tran);
  LangParamTranslation& text = Lang::TranWithParams(tran);
  for (const auto& replacement : notification.replacements) text.Bind(replacement.key, replacement.stringValue);
  return text.Write().ToString();
}

}  // namespace lumaro
