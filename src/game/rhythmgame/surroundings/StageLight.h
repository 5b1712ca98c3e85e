#pragma once
#include "art/Papers.h"

namespace lumaro {

// How the light box behind a song is lit, sheet by sheet. It follows the player (each hit adds a little light, each
// miss takes one step away), the beat, and the parts of the song. It draws nothing.
class StageLight {
 public:
  enum class Part { Verse, Chorus, Calm };
  static constexpr float kMostSteps = 3;

  void ShowSong(const Papers& papers) {
    const float sidesNow = sides;
    *this = StageLight();
    ownPapers = chorusPapers = &papers;
    sides = sidesNow;
  }
  // Beside the track, a wide view shows mostly the nearer sheets, so there they are lit from the start.
  void ShowWidth(float aspect) { sides = std::clamp(aspect * 2 - 2, 0.0f, 1.0f); }
  void Hit() { earned = std::min(earned + kStepsForHit, kMostSteps); }
  void Miss() { earned = std::max(earned - 1, 0.0f); }
  void ShowSteps(float steps, bool instant);  // 0: as at the start of a song; 3: all sheets are lit
  void Begin(Part next, double atBeat);
  void Finish() { isFinished = true; }  // the last chord: all sheets light up, from the nearest to the lamp
  void GoOn() { isFinished = false; }   // the song was paused after the last chord, and plays its last bars again

  // `sinceBeat` is the time since the last beat. Both are in seconds.
  void Advance(float passed, float sinceBeat);
  void StandStill() { beat = {}; }

  Papers ShownPapers() const;   // in full light; in a chorus, those of the chorus
  Color Tone(int sheet) const;  // 0: the nearest sheet, 5: the wall, 6: the lamp
  Color Ray(int set) const;     // of the two sets of rays, which light up in turn
  float Steps() const { return steps; }
  float Chorus() const { return chorus; }
  float Pulse() const { return beat[4]; }  // 1 on a beat, then falls to 0
  float Excitement() const;                // 0 in a calm part, 1 in a chorus, 2 at the end of the song
  bool IsFinished() const { return isFinished; }

 private:
  static constexpr float kStepsForHit = 0.125f;
  const Papers* ownPapers = &PapersNamed("dusk");
  Part part = Part::Verse;
  const Papers* chorusPapers = ownPapers;  // of the latest chorus
  int latestChorus = -1;                   // the beat at which it began; -1: there was none
  int beats = 0;
  float earned = 0, steps = 0;  // steps follows earned
  float chorus = 0, calm = 0;   // the progress of the change into these parts
  bool isFinished = false;
  float finish = 0;  // seconds since the last chord
  float finale = 0;  // how much of its light is seen; it fades when the song goes on
  float wave = 10;   // seconds since a chorus began; a wave of light runs outwards
  float sides = 0;   // how much of the view is beside the track
  float lastSinceBeat = 0;
  std::array<float, 6> beat{};  // how bright the beat is on each sheet
};

}  // namespace lumaro
