/*
 * Keeps one device setting in memory, in front of a key in the preferences storage. The
 * constructor fills the memory copy from storage, and reads then use only that copy. SetValue and
 * Reset change both copies and then call the listeners, while RefreshCache only reads the key
 * again.
 */
#pragma once
#include "core/callbacks/Listeners.h"
#include "core/storage/PrefsStorage.h"

namespace lumaro {

template <class T>
class PlayerPrefKeyItem;

template <class T>
class iPlayerPrefChangedListener {
 public:
  virtual void PlayerPrefChanged(PlayerPrefKeyItem<T>& item) = 0;

 protected:
  ~iPlayerPrefChangedListener() = default;
};

class iPlayerPrefKeyItem {
 public:
  virtual void RefreshCache() = 0;  // call this after other code has written the key; it calls no listeners
  virtual void Reset() = 0;         // sets the default value
  virtual ~iPlayerPrefKeyItem() = default;
};

// One setting of this device. It is read from memory. Each write is stored at once and calls the listeners.
// T is bool, int, float, std::string or an enumeration.
template <class T>
class PlayerPrefKeyItem : public iPlayerPrefKeyItem {
 public:
  // SavedValue() uses the storage, the key and the default, so these must be declared before
  // cachedValue: members are initialised in the order of their declaration.
  PlayerPrefKeyItem(Ref<IPrefsStorage> storage, std::string key, T byDefault)
      : storage(std::move(storage)),
        saveKey(std::move(key)),
        defaultValue(std::move(byDefault)),
        cachedValue(SavedValue()) {}
  PlayerPrefKeyItem(const PlayerPrefKeyItem&) = delete;

  const T& Value() const { return cachedValue; }
  // The listeners come last, so they find the new value in memory and in storage. They are called
  // even when the value is the same as before.
  void SetValue(T value) {
    cachedValue = std::move(value);
    Save();
    FireListeners();
  }
  bool HasSavedValue() const { return storage->HasKey(saveKey); }
  void RefreshCache() override { cachedValue = SavedValue(); }
  void Reset() override {
    // Without the key, the refresh below reads the default again.
    storage->DeleteKey(saveKey);
    RefreshCache();
    FireListeners();
  }

  void AddListener(iPlayerPrefChangedListener<T>* listener, bool fireImmediately) {
    if (!listener) return;
    listeners.Add(listener);
    if (fireImmediately) listener->PlayerPrefChanged(*this);
  }
  void RemoveListener(iPlayerPrefChangedListener<T>* listener) { listeners.Remove(listener); }

 private:
  T SavedValue() const {
    // A bool is stored as 1 or 0, and a stored number other than 1 reads as false.
    if constexpr (std::is_same_v<T, bool>) return storage->GetInt(saveKey, defaultValue) == 1;
    else if constexpr (std::is_same_v<T, float>) return storage->GetFloat(saveKey, defaultValue);
    else if constexpr (std::is_same_v<T, std::string>) return storage->GetString(saveKey, defaultValue);
    else return static_cast<T>(storage->GetInt(saveKey, static_cast<int>(defaultValue)));
  }
  void Save() {
    if constexpr (std::is_same_v<T, float>) storage->SetFloat(saveKey, cachedValue);
    else if constexpr (std::is_same_v<T, std::string>) storage->SetString(saveKey, cachedValue);
    else storage->SetInt(saveKey, static_cast<int>(cachedValue));
  }
  void FireListeners() {
    listeners.Tell([this](iPlayerPrefChangedListener<T>& listener) { listener.PlayerPrefChanged(*this); });
  }

  Ref<IPrefsStorage> storage;
  std::string saveKey;
  T defaultValue, cachedValue;
  Listeners<iPlayerPrefChangedListener<T>> listeners;
};

}  // namespace lumaro
