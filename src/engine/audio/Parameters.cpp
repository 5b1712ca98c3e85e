/*
 * Keeps the values of parameters and finds the one that applies to an object. Driven parameters
 * live in shared atomics, which other code can hold and write without the lock. The others are
 * plain numbers in maps, so their writers need the lock alone, while readers share it.
 */
#include "engine/audio/Parameters.h"

#include <mutex>

namespace engine::audio {

void Parameters::Define(const Parameter& parameter) {
  // Driven takes the same lock, which is not recursive, so this call must come before the guard.
  // It also creates the entry that Drive later expects.
  if (parameter.drive != Parameter::Drive::Game) Driven(parameter.id, parameter.byDefault);
  std::unique_lock guard(lock);
  defaults[parameter.id] = parameter.byDefault;
  if (parameter.drive != Parameter::Drive::Game) drives[parameter.id] = parameter.drive;
}

void Parameters::Set(std::uint32_t id, ObjectId object, float value) {
  std::unique_lock guard(lock);
  byObject[object][id] = value;
}

void Parameters::SetGlobal(std::uint32_t id, float value) {
  std::unique_lock guard(lock);
  global[id] = value;
}

void Parameters::Forget(ObjectId object) {
  std::unique_lock guard(lock);
  byObject.erase(object);
}

bool Parameters::Get(std::uint32_t id, ObjectId object, Scope scope, float& value) const {
  std::shared_lock guard(lock);
  // A driven value hides whatever was set for the object or globally.
  if (auto found = driven.find(id); found != driven.end()) {
    value = *found->second;
    return true;
  }
  if (auto of = byObject.find(object); scope == Scope::Object && of != byObject.end())
    if (auto found = of->second.find(id); found != of->second.end()) {
      value = found->second;
      return true;
    }
  for (const auto* values : {&global, &defaults})
    if (auto found = values->find(id); found != values->end()) {
      value = found->second;
      return true;
    }
  return false;
}

std::shared_ptr<std::atomic<float>> Parameters::Driven(std::uint32_t id, float start) {
  std::unique_lock guard(lock);
  std::shared_ptr<std::atomic<float>>& value = driven[id];
  // An existing atomic is kept and `start` ignored, so earlier holders still see the same value.
  if (!value) value = std::make_shared<std::atomic<float>>(start);
  return value;
}

void Parameters::Drive(Parameter::Drive drive, float value) {
  // A shared lock is enough, because only the atomics change and not the maps.
  std::shared_lock guard(lock);
  for (const auto& [id, by] : drives)
    if (by == drive) *driven.at(id) = value;
}

}  // namespace engine::audio
