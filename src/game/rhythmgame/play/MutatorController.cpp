#include "game/rhythmgame/play/MutatorController.h"

#include "model/config/gameplay.h"

namespace lumaro {

namespace {

// Where a note fades on its way, and over which distance. Both values change during the song.
struct Fade {
  float atStart = 0, atEnd = 0, lengthAtStart = 0, lengthAtEnd = 0;
  float Place(float songFraction) const { return atStart + (atEnd - atStart) * songFraction; }
  float Length(float songFraction) const { return lengthAtStart + (lengthAtEnd - lengthAtStart) * songFraction; }
};

// Notes disappear before they reach the perfect line.
class FadingNotesGameMutator final : public iGameMutator, public iInteractionAlphaGameMutator {
 public:
  void Setup(config::GameMutatorTemplate& gameMutatorTemplate) override {
    source = As<config::FadingNotesGameMutatorTemplate>(&gameMutatorTemplate);
    Reset();
  }
  void Reset() override {
    if (source)
      fade = {source->FadeOutFractionAtStartOfSong, source->FadeOutFractionAtEndOfSong,
              source->FractionToFadeAtStartOfSong, source->FractionToFadeAtEndOfSong};
  }
  float GetInteractionAlpha(float songFraction, float onTheWay) const override {
    float start = fade.Place(songFraction), length = fade.Length(songFraction);
    if (onTheWay <= start) return 1;
    return onTheWay >= start + length ? 0 : 1 - (onTheWay - start) / length;
  }

 private:
  Ptr<config::FadingNotesGameMutatorTemplate> source;
  Fade fade;
};

// Notes appear later than usual.
class LateNotesGameMutator final : public iGameMutator, public iInteractionAlphaGameMutator {
 public:
  void Setup(config::GameMutatorTemplate& gameMutatorTemplate) override {
    source = As<config::LateNotesGameMutatorTemplate>(&gameMutatorTemplate);
    Reset();
  }
  void Reset() override {
    if (source)
      fade = {source->FadeInFractionAtStartOfSong, source->FadeInFractionAtEndOfSong,
              source->FractionToFadeAtStartOfSong, source->FractionToFadeAtEndOfSong};
  }
  float GetInteractionAlpha(float songFraction, float onTheWay) const override {
    float end = fade.Place(songFraction), length = fade.Length(songFraction);
    if (onTheWay >= end) return 1;
    return onTheWay <= end - length ? 0 : (onTheWay - (end - length)) / length;
  }

 private:
  Ptr<config::LateNotesGameMutatorTemplate> source;
  Fade fade;
};

Ref<iGameMutator> Create(config::GameMutatorTemplate& mutatorTemplate) {
  if (As<config::FadingNotesGameMutatorTemplate>(&mutatorTemplate)) return New<FadingNotesGameMutator>();
  if (As<config::LateNotesGameMutatorTemplate>(&mutatorTemplate)) return New<LateNotesGameMutator>();
  return nullptr;
}

}  // namespace

void MutatorController::Setup(const std::vector<Ptr<config::GameMutatorTemplate>>& mutatorTemplates) {
  mutators.clear();
  interactionAlphaMutators.clear();
  for (const auto& mutatorTemplate : mutatorTemplates) {
    Ref<iGameMutator> mutator = mutatorTemplate ? Create(*mutatorTemplate) : nullptr;
    if (!mutator) continue;
    mutator->Setup(*mutatorTemplate);
    mutators.push_back(mutator);
    if (auto* alpha = As<iInteractionAlphaGameMutator>(mutator)) interactionAlphaMutators.push_back(alpha);
  }
}

void MutatorController::RebuildMutators() {
  for (const Ref<iGameMutator>& mutator : mutators) mutator->Reset();
}

float MutatorController::GetInteractionAlpha(float songFraction, float fractionBetweenStartAndPerfectOfTrack) const {
  return interactionAlphaMutators.empty()
             ? 1
             : interactionAlphaMutators[0]->GetInteractionAlpha(songFraction, fractionBetweenStartAndPerfectOfTrack);
}

}  // namespace lumaro
