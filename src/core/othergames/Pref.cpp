#include "core/othergames/Pref.h"

#include "core/time/DateUtils.h"

namespace core {

namespace {

void Write(IPrefsStorage& prefs, const std::string& key, bool value) { prefs.SetInt(key, value); }
void Write(IPrefsStorage& prefs, const std::string& key, int value) { prefs.SetInt(key, value); }
void Write(IPrefsStorage& prefs, const std::string& key, float value) { prefs.SetFloat(key, value); }
void Write(IPrefsStorage& prefs, const std::string& key, const std::string& value) { prefs.SetString(key, value); }

bool Read(const IPrefsStorage& prefs, const std::string& key, bool defaultValue) {
  return prefs.GetInt(key, defaultValue) != 0;
}
int Read(const IPrefsStorage& prefs, const std::string& key, int defaultValue) {
  return prefs.GetInt(key, defaultValue);
}
float Read(const IPrefsStorage& prefs, const std::string& key, float defaultValue) {
  return prefs.GetFloat(key, defaultValue);
}
std::string Read(const IPrefsStorage& prefs, const std::string& key, const std::string& defaultValue) {
  return prefs.GetString(key, defaultValue);
}

void Remove(IPrefsStorage& prefs, const std::string& key, auto&) { prefs.DeleteKey(key); }

// A DateTime does not fit into an int. Its Unix milliseconds are stored under two keys.
void Remove(IPrefsStorage& prefs, const std::string& key, const std::optional<DateTime>&) {
  prefs.DeleteKey(key + "-high");
  prefs.DeleteKey(key + "-low");
}
void Write(IPrefsStorage& prefs, const std::string& key, const std::optional<DateTime>& value) {
  if (!value) return Remove(prefs, key, value);
  prefs.SetInt(key + "-low", static_cast<int>(value->UnixMilliseconds()));
  prefs.SetInt(key + "-high", static_cast<int>(value->UnixMilliseconds() >> 32));
}
std::optional<DateTime> Read(const IPrefsStorage& prefs, const std::string& key,
                             const std::optional<DateTime>& defaultValue) {
  if (!prefs.HasKey(key + "-low")) return defaultValue;
  std::int64_t high = prefs.GetInt(key + "-high", 0);
  return DateUtils::UnixMsToDateTime((high << 32) + static_cast<std::uint32_t>(prefs.GetInt(key + "-low", 0)));
}

}  // namespace

template <class T>
T Pref<T>::Value() const {
  return Read(*prefs, key, defaultValue);
}

template <class T>
void Pref<T>::SetValue(const T& value) {
  Write(*prefs, key, value);
  prefs->Save();
}

template <class T>
void Pref<T>::Delete() {
  Remove(*prefs, key, defaultValue);
  prefs->Save();
}

template class Pref<bool>;
template class Pref<int>;
template class Pref<float>;
template class Pref<std::string>;
template class Pref<std::optional<DateTime>>;

}  // namespace core
