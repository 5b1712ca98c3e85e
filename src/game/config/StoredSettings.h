#pragma once
#include "game/config/PlayerPrefKeyItem.h"

namespace lumaro {

// Settings that are stored on this device. A subclass has one line for each:
//   Item<bool> HapticFeedback{*this, "HapticFeedback_", true};   its key and its default
class StoredSettings : public Object {
 public:
  void RefreshCaches();  // call this after other code has written the preferences directly; it calls no listeners
  void Reset();
  void ForceSave() { prefs->Save(); }

 protected:
  explicit StoredSettings(Ref<IPrefsStorage> storage) : prefs(std::move(storage)) {}

  template <class T>
  struct Item : PlayerPrefKeyItem<T> {
    Item(StoredSettings& all, const char* key, T byDefault)
        : PlayerPrefKeyItem<T>(all.prefs, key, std::move(byDefault)) {
      all.playerPrefs.push_back(this);
    }
  };

  Ref<IPrefsStorage> prefs;

 private:
  std::vector<iPlayerPrefKeyItem*> playerPrefs;  // every Item of the subclasses
};

}  // namespace lumaro
