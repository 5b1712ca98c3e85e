#include "Render.h"

#include <future>

#include "Mixdown.h"

namespace {

constexpr double kSongLoudness = -14, kSongCeiling = -1.2;  // LUFS, dB
constexpr float kEffectPeak = 0.5f;

Stereo Mix(const Score& score, const Instruments& instruments) {
  const double beat = score.SecondsPerBeat();
  const auto frames = static_cast<std::size_t>((score.Beats() * beat + score.Number("tail", 3)) * kRate);
  std::vector<double> kicks;
  std::vector<std::vector<Note>> notes;
  for (const Track& track : score.tracks) {
    notes.push_back(Perform(score, track));
    if (track.name == "kick")
      for (const Note& note : notes.back()) kicks.push_back(note.at);
  }
  // Only a few tracks are in memory at once, because the build renders a song on each core.
  constexpr std::size_t kAtOnce = 4;
  std::vector<std::future<Stereo>> tracks(score.tracks.size());
  const auto begin = [&](std::size_t i) {
    if (i >= tracks.size()) return;
    tracks[i] = std::async(std::launch::async, [&, i] {
      Stereo sound(frames);
      instruments.Play(score.tracks[i].instrument, notes[i], static_cast<std::uint32_t>(i) * 1000, sound);
      Shape(sound, score.tracks[i].mix);
      return sound;
    });
  };
  for (std::size_t i = 0; i < kAtOnce; ++i) begin(i);
  Mixdown mixdown(frames, beat, kicks);
  for (std::size_t i = 0; i < tracks.size(); ++i) {
    mixdown.Add(tracks[i].get(), score.tracks[i].mix);
    begin(i + kAtOnce);
  }
  return mixdown.Sum(score.Number("room", 1.5));
}

void FadeEnd(Stereo& sound) {
  constexpr std::size_t kFade = 2400;
  for (std::size_t i = 0; i < std::min(kFade, sound.size()); ++i)
    for (float& value : sound[sound.size() - 1 - i]) value *= static_cast<float>(i) / kFade;
}

// Cuts a sound to its bars. What rings after them is heard at the start of the next round.
Stereo Closed(Stereo sound, double seconds) {
  const auto frames = static_cast<std::size_t>(seconds * kRate);
  for (std::size_t i = frames; i < sound.size(); ++i)
    for (std::size_t side : {0, 1}) sound[i - frames][side] += sound[i][side];
  sound.resize(frames);
  return sound;
}

}  // namespace

Stereo RenderSong(const Score& score, const Instruments& instruments) {
  Stereo song = Master(Mix(score, instruments), kSongLoudness, kSongCeiling);
  FadeEnd(song);
  return song;
}

Stereo RenderEffect(const Score& score, const Section& section, const Instruments& instruments) {
  Score alone = score;
  alone.form = {section.name};
  Stereo sound = Mix(alone, instruments);
  float peak = 1e-9f;
  for (const Frame& frame : sound)
    for (float value : frame) peak = std::max(peak, std::abs(value));
  for (Frame& frame : sound)
    for (float& value : frame) value *= kEffectPeak / peak;
  if (section.lines.contains("loop")) {
    FadeEnd(sound);
    return Closed(sound, score.SecondsPerBeat() * section.Beats());
  }
  const auto silent = [](const Frame& frame) { return std::abs(frame[0]) + std::abs(frame[1]) < 0.0005f; };
  while (sound.size() > 2400 && silent(sound.back())) sound.pop_back();
  FadeEnd(sound);
  return sound;
}
