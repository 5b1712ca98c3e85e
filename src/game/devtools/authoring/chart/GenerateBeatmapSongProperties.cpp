#include "game/devtools/authoring/chart/GenerateBeatmapSongProperties.h"

namespace lumaro {

// Returns the value that the workstation sent, or nullopt if there is no such controller.
static std::optional<int> ValueOf(const std::vector<MidiCCData>& controllers, int number) {
  for (const MidiCCData& each : controllers)
    if (each.Channel == number) return TruncToInt(std::nearbyint(each.Value * 100));
  return {};
}

int GenerateBeatmapSongProperties::GetSilentBeat(const std::vector<MidiCCData>& continuousControllers) const {
  return ValueOf(continuousControllers, MidiValueConverter::SilentBeats).value_or(0);
}

float GenerateBeatmapSongProperties::GetTempo(const std::vector<TempoMidiData>& tempos, MidiBuildResult& result) const {
  constexpr float kSlowest = 1, kFastest = 1000;
  const float tempo = tempos.empty() ? 0 : tempos[0].Tempo;
  if (tempo >= kSlowest && tempo <= kFastest) return tempo;
  if (std::isinf(tempo)) result.AddError("BPM is set to Infinity");
  else result.AddError(Concat("BPM is set to ", tempo));
  return 0;
}

int GenerateBeatmapSongProperties::GetTimeSignature(const std::vector<TempoMidiData>& tempos) const {
  return tempos.empty() ? 4 : tempos[0].TimeSignature;
}

std::string GenerateBeatmapSongProperties::GetLyrics(const std::vector<LyricsMidiData>& lyrics) const {
  std::string text = lyrics.empty() ? std::string() : lyrics[0].Lyrics;
  std::erase_if(text, [](char letter) { return letter == '\t' || letter == '\r'; });
  return text;
}

config::SongDifficulty* GenerateBeatmapSongProperties::GetDifficulty(
    const std::vector<MidiCCData>& continuousControllers) const {
  const int id = ValueOf(continuousControllers, MidiValueConverter::Difficulty).value_or(-1);
  return id > 0 ? songConfig->GetSongDifficultyById(static_cast<std::uint32_t>(id)) : nullptr;
}

}  // namespace lumaro
