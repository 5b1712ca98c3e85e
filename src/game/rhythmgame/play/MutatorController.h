#pragma once
#include "model/config/gameplay.h"

namespace lumaro {

// Changes how notes are played.
class iGameMutator : public Object {
 public:
  virtual void Setup(config::GameMutatorTemplate& gameMutatorTemplate) = 0;
  virtual void Reset() = 0;  // its template may have changed
};

// Hides notes on a part of their way. Fractions run from where a note appears to the perfect line, and over the song.
class iInteractionAlphaGameMutator {
 public:
  virtual ~iInteractionAlphaGameMutator() = default;
  virtual float GetInteractionAlpha(float songFraction, float fractionBetweenStartAndPerfectOfTrack) const = 0;
};

// The mutators of this play.
class MutatorController final : public Object {
 public:
  void Setup(const std::vector<Ptr<config::GameMutatorTemplate>>& mutatorTemplates);
  void RebuildMutators();
  bool HasInteractionAlphaMutators() const { return !interactionAlphaMutators.empty(); }
  // of several the first decides
  float GetInteractionAlpha(float songFraction, float fractionBetweenStartAndPerfectOfTrack) const;
  float GetInteractionSpeedModifier() const { return 1; }

 private:
  std::vector<Ref<iGameMutator>> mutators;
  std::vector<Ref<iInteractionAlphaGameMutator>> interactionAlphaMutators;
};

}  // namespace lumaro
