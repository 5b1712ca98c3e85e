#pragma once
#include "core/storage/PrefsStorage.h"
#include "core/time/DateTime.h"

namespace core {

// One value in the preferences, with a default. Every change is saved at once.
//   Ref<IPref<bool>> muted = New<BoolPref>("muted", prefs, false);      if (muted->Value()) ...
template <class T>
class IPref {
 public:
  virtual ~IPref() = default;
  virtual const std::string& Key() const = 0;
  virtual T Value() const = 0;
  virtual void SetValue(const T& value) = 0;
  virtual void Delete() = 0;
};

template <class T>
class Pref final : public Object, public IPref<T> {
 public:
  Pref(std::string name, Ref<IPrefsStorage> storage, T byDefault)
      : key(std::move(name)), prefs(std::move(storage)), defaultValue(std::move(byDefault)) {}
  const std::string& Key() const override { return key; }
  T Value() const override;
  void SetValue(const T& value) override;
  void Delete() override;

 private:
  std::string key;
  Ref<IPrefsStorage> prefs;
  T defaultValue;
};
using BoolPref = Pref<bool>;
using IntPref = Pref<int>;
using FloatPref = Pref<float>;
using StringPref = Pref<std::string>;
using DateTimeOffsetPref = Pref<std::optional<DateTime>>;

// A preference that always has its default value. Setting it throws InvalidOperationError.
template <class T>
class ReadonlyPref final : public Object, public IPref<T> {
 public:
  ReadonlyPref(std::string name, T always) : key(std::move(name)), value(std::move(always)) {}
  const std::string& Key() const override { return key; }
  T Value() const override { return value; }
  void SetValue(const T&) override { throw InvalidOperationError("Pref " + key + " is readonly"); }
  void Delete() override {}

 private:
  std::string key;
  T value;
};

// Creates preferences. Those for developers are read-only in the players' build.
class PrefsRegistry final : public Object {
 public:
  enum class Scope { DebugBuilds, All };
  PrefsRegistry(Ref<IPrefsStorage> prefs, bool isDebugBuild) : debugBuild(isDebugBuild), storage(std::move(prefs)) {}
  Ref<IPref<bool>> GetBool(const std::string& key, bool defaultValue, Scope scope) const {
    return Get(key, defaultValue, scope);
  }
  Ref<IPref<std::string>> GetString(const std::string& key, const std::string& defaultValue, Scope scope) const {
    return Get(key, defaultValue, scope);
  }
  Ref<IPref<std::optional<DateTime>>> GetDateTimeOffset(
      const std::string& key, std::optional<DateTime> defaultValue, Scope scope) const {
    return Get(key, defaultValue, scope);
  }

 private:
  template <class T>
  Ref<IPref<T>> Get(const std::string& key, const T& defaultValue, Scope scope) const {
    if (scope == Scope::All || debugBuild) return New<Pref<T>>(key, storage, defaultValue);
    return New<ReadonlyPref<T>>(key, defaultValue);
  }
  bool debugBuild;
  Ref<IPrefsStorage> storage;
};

}  // namespace core
