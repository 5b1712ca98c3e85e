#pragma once
#include "game/services/remoteconfig/CmsRecords.h"
#include "model/keyvalues.h"
#include "model/remoteconfig.fwd.h"

namespace lumaro {

// The values in the player's variants of running tests. The caller selects the type of a value, whatever type the value
// declares. An empty object returns the default for every name.
class RemoteValues final : public Object {
 public:
  RemoteValues() = default;
  // If two tests set the same value, the later one counts.
  RemoteValues(const remoteconfig::RemoteConfig& remoteConfig, Allocations userAllocations);

  bool HasKey(const std::string& key) const { return KeyValues.contains(key); }
  int GetInt(const std::string& key, int defaultValue) const { return Get(key, &KeyValue::IntValue, defaultValue); }
  std::int64_t GetLong(const std::string& key, std::int64_t defaultValue) const {
    return Get(key, &KeyValue::LongValue, defaultValue);
  }
  float GetFloat(const std::string& key, float defaultValue) const {
    return Get(key, &KeyValue::FloatValue, defaultValue);
  }
  double GetDouble(const std::string& key, double defaultValue) const {
    return Get(key, &KeyValue::DoubleValue, defaultValue);
  }
  bool GetBool(const std::string& key, bool defaultValue) const { return Get(key, &KeyValue::BoolValue, defaultValue); }
  std::string GetString(const std::string& key, std::string defaultValue) const {
    return Get(key, &KeyValue::StringValue, std::move(defaultValue));
  }
  DateTime GetDateTime(const std::string& key, DateTime defaultValue) const {
    return Get(key, &KeyValue::DateTimeValue, defaultValue);
  }
  TimeSpan GetTimeSpan(const std::string& key, TimeSpan defaultValue) const {
    return Get(key, &KeyValue::DurationValue, defaultValue);
  }

  using KeyValue = keyvalues::KeyValue;
  const OrderedMap<std::string, Ptr<KeyValue>>& AllValues() const { return KeyValues; }
  const std::string Version = "0.0.0.0";
  const Allocations AbTestUserAllocations;

 private:
  template <class Member, class T>
  T Get(const std::string& key, Member member, T defaultValue) const {
    const Ptr<KeyValue>* entry = KeyValues.Find(key);
    return entry ? std::invoke(member, **entry) : defaultValue;
  }
  OrderedMap<std::string, Ptr<KeyValue>> KeyValues;
};

namespace ABTestUserAllocationUtils {

// Returns the allocations that are in effect on this device. A variant with its own content counts if the version of a
// database contains its name, and only the first such variant. A variant with only values counts at once.
Allocations filterEffective(const Allocations& requestedAllocations, const std::vector<std::string>& configVersions,
                            const remoteconfig::RemoteConfig& tests);

}  // namespace ABTestUserAllocationUtils

}  // namespace lumaro
