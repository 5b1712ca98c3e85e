#pragma once
#include "core/storage/PrefsStorage.h"

namespace lumaro {

// Remembers on this device that the player has accepted the privacy notice. Nothing leaves the device before.
struct PrivacyNotice {
  static bool IsAccepted(const IPrefsStorage& prefs) { return prefs.GetInt(kKey, 0) != 0; }
  static void Accept(IPrefsStorage& prefs) {
    prefs.SetInt(kKey, 1);
    prefs.Save();
  }

 private:
  static constexpr const char* kKey = "privacyNoticeAccepted";
};

}  // namespace lumaro
