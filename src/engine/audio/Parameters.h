#pragma once
#include <atomic>
#include <shared_mutex>

#include "engine/audio/AudioEngine.h"
#include "engine/audio/SoundBank.h"

namespace engine::audio {

// The numbers by which the game shapes sounds, and by which it hears about them: set by the game, for one object or for
// all, or driven by the engine. Read from any thread; the mixer only writes its own atomics and never waits.
class Parameters {
 public:
  void Define(const Parameter& parameter);
  void Set(std::uint32_t id, ObjectId object, float value);
  void SetGlobal(std::uint32_t id, float value);
  void Forget(ObjectId object);

  // The object's value, else that for all, else the bank's default. False: nobody has ever spoken of it.
  bool Get(std::uint32_t id, ObjectId object, Scope scope, float& value) const;

  std::shared_ptr<std::atomic<float>> Driven(std::uint32_t id, float start);  // by whoever gets it
  void Drive(Parameter::Drive drive, float value);

 private:
  mutable std::shared_mutex lock;
  std::unordered_map<std::uint32_t, std::shared_ptr<std::atomic<float>>> driven;
  std::unordered_map<std::uint32_t, Parameter::Drive> drives;
  std::unordered_map<std::uint32_t, float> defaults, global;
  std::unordered_map<ObjectId, std::unordered_map<std::uint32_t, float>> byObject;
};

}  // namespace engine::audio
