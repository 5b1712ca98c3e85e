#pragma once
#include <atomic>
#include <shared_mutex>

#include "engine/audio/AudioEngine.h"
#include "engine/audio/SoundBank.h"

namespace engine::audio {

// Named numbers that control sounds or report about them. The game sets them for one object or for all objects, or the
// engine sets them. Any thread may read them. The mixer only writes its own atomics and never waits.
class Parameters {
 public:
  void Define(const Parameter& parameter);
  void Set(std::uint32_t id, ObjectId object, float value);
  void SetGlobal(std::uint32_t id, float value);
  void Forget(ObjectId object);

  // Gets the object's value, or the value for all objects, or the bank's default. Returns false for an unknown
  // parameter.
  bool Get(std::uint32_t id, ObjectId object, Scope scope, float& value) const;

  std::shared_ptr<std::atomic<float>> Driven(std::uint32_t id, float start);  // Returns a value that the engine sets.
  void Drive(Parameter::Drive drive, float value);

 private:
  mutable std::shared_mutex lock;
  std::unordered_map<std::uint32_t, std::shared_ptr<std::atomic<float>>> driven;
  std::unordered_map<std::uint32_t, Parameter::Drive> drives;
  std::unordered_map<std::uint32_t, float> defaults, global;
  std::unordered_map<ObjectId, std::unordered_map<std::uint32_t, float>> byObject;
};

}  // namespace engine::audio
