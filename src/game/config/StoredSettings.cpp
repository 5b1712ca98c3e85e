/*
 * Passes each call on to every registered item; Reset then saves the preferences once, after the
 * last item.
 */
#include "game/config/StoredSettings.h"

namespace lumaro {

void StoredSettings::RefreshCaches() {
  for (iPlayerPrefKeyItem* item : playerPrefs) item->RefreshCache();
}

void StoredSettings::Reset() {
  for (iPlayerPrefKeyItem* item : playerPrefs) item->Reset();
  prefs->Save();
}

}  // namespace lumaro
