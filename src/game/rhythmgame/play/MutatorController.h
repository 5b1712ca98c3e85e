#pragma once
#include "model/config/gameplay.fwd.h"

namespace lumaro {

// Changes the way a song is played.
class iGameMutator : public Object {
 public:
  virtual void Setup(config::GameMutatorTemplate& gameMutatorTemplate) = 0;
  virtual void Reset() = 0;  // reads the template again
};

// Makes notes transparent on a part of their way. The fractions are the position in the song, and the note's position
// between its start and the perfect line.
class iInteractionAlphaGameMutator {
 public:
  virtual ~iInteractionAlphaGameMutator() = default;
  virtual float GetInteractionAlpha(float songFraction, float fractionBetweenStartAndPerfectOfTrack) const = 0;
};

// The mutators of the current song.
class MutatorController final : public Object {
 public:
  void Setup(const std::vector<Ptr<config::GameMutatorTemplate>>& mutatorTemplates);
  void RebuildMutators();
  bool HasInteractionAlphaMutators() const { return !interactionAlphaMutators.empty(); }
  // If there are several mutators, the first one is used.
  float GetInteractionAlpha(float songFraction, float fractionBetweenStartAndPerfectOfTrack) const;
  float GetInteractionSpeedModifier() const { return 1; }

 private:
  std::vector<Ref<iGameMutator>> mutators;
  std::vector<Ref<iInteractionAlphaGameMutator>> interactionAlphaMutators;
};

}  // namespace lumaro
