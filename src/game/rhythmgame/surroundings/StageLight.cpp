#include "game/rhythmgame/surroundings/StageLight.h"

namespace lumaro {

static constexpr float kBeatSeconds = 0.32f, kSecondsToNextSheet = 0.035f;
static constexpr float kBrightest = 4.4f;  // as a place between the papers; notes are brighter

static float Approach(float value, float target, float most) { return value + std::clamp(target - value, -most, most); }

// A short light that starts at 0 seconds.
static float Flash(float since, float length) {
  if (since < 0) return 0;
  const float left = std::max(1 - since / length, 0.0f);
  return left * left;
}

void StageLight::ShowSteps(float newSteps, bool instant) {
  // A lost streak is no reason to go dark: that is what Miss is for.
  earned = instant ? newSteps : std::max(earned, newSteps);
  if (instant) steps = earned;
}

void StageLight::Begin(Part next, double atBeat) {
  const int beatOfPart = TruncToInt(atBeat);
  if (next == Part::Chorus) {
    wave = 0;
    // After a pause, the same chorus can begin once more. It keeps its colours.
    if (beatOfPart > latestChorus) chorusPapers = &CompanionOf(*chorusPapers);
    latestChorus = std::max(latestChorus, beatOfPart);
  }
  part = next;
}

float StageLight::Excitement() const {
  return (1 - calm) * (0.4f + 0.2f * steps / kMostSteps) + 0.4f * chorus + finale;
}

void StageLight::Advance(float passed, float sinceBeat) {
  steps = Approach(steps, earned, passed * 3);
  chorus = Approach(chorus, part == Part::Chorus && !isFinished ? 1 : 0, passed * 2.5f);
  calm = Approach(calm, part == Part::Calm && !isFinished ? 1 : 0, passed);
  wave += passed;
  finale = isFinished ? 1 : Approach(finale, 0, passed * 2);
  finish = finale == 0 ? 0 : isFinished ? finish + passed : finish;
  if (sinceBeat < lastSinceBeat) ++beats;
  lastSinceBeat = sinceBeat;
  for (std::size_t sheet = 0; sheet < beat.size(); ++sheet)
    beat[sheet] = Flash(sinceBeat - kSecondsToNextSheet * static_cast<float>(5 - sheet), kBeatSeconds);
}

Papers StageLight::ShownPapers() const {
  Papers shown = *ownPapers;
  for (int sheet = 0; sheet < 6; ++sheet) shown.sheets[sheet] = Mixed(shown[sheet], (*chorusPapers)[sheet], chorus);
  return shown;
}

Color StageLight::Tone(int sheet) const {
  if (sheet > 5) return Mixed(ownPapers->Between(5), light::kLampCore, 0.5f + 0.5f * beat[5]);
  const float place = static_cast<float>(sheet), fromLamp = 4 - place;
  const float pulse =
      beat[static_cast<std::size_t>(sheet)] * (0.3f + 0.1f * steps + 0.15f * chorus) * (1 - 0.7f * calm);
  const float lit = std::clamp(2 + 3 * sides + steps - fromLamp, 0.0f, 1.0f);
  const float brightness = place - 1.35f + 0.4f * sides * fromLamp + 0.38f * steps - 0.4f * calm + pulse;
  Color color = Mixed((*ownPapers)[sheet], (*ownPapers)[0], 0.75f);
  color = Mixed(color, ownPapers->Between(std::min(brightness, kBrightest)), lit);
  const float wavePassing = Flash(wave - 0.12f * fromLamp, 0.7f);
  if (chorus > 0)
    color = Mixed(
        color, chorusPapers->Between(std::min(place + 0.1f * steps + pulse + 0.8f * wavePassing, kBrightest)), chorus);
  if (finale > 0) {
    const float since = finish - 0.13f * place, reached = std::clamp(since / 0.25f, 0.0f, 1.0f);
    color = Mixed(color, ownPapers->Between(place + 1 + 0.5f * Flash(since, 0.8f)), reached * finale);
  }
  return color;
}

Color StageLight::Ray(int set) const {
  const float turn = (beats & 1) == set ? 1.0f : 0.35f;
  const float strength = chorus * (0.06f + 0.16f * turn * beat[4]) + 0.25f * std::min(finish, 1.0f) * finale;
  return {light::kLamp.r * strength, light::kLamp.g * strength, light::kLamp.b * strength, 1};
}

}  // namespace lumaro
