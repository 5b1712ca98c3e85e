#pragma once
#include "game/devtools/authoring/chart/MidiBuildResult.h"
#include "game/devtools/authoring/chart/MidiRecords.h"
#include "game/devtools/authoring/chart/MidiValueConverter.h"
#include "model/config/songs.h"
#include "model/songconfig.h"

namespace lumaro {

// Reads the values that belong to the whole song, such as its tempo, from the workstation's text.
class GenerateBeatmapSongProperties final : public Object {
 public:
  int GetSilentBeat(const std::vector<MidiCCData>& continuousControllers) const;
  float GetTempo(const std::vector<TempoMidiData>& tempos, MidiBuildResult& result) const;  // beats per minute
  int GetTimeSignature(const std::vector<TempoMidiData>& tempos) const;
  std::string GetLyrics(const std::vector<LyricsMidiData>& lyrics) const;
  // Null when the text has none.
  config::SongDifficulty* GetDifficulty(const std::vector<MidiCCData>& continuousControllers) const;

 private:
  Inject<MidiValueConverter> midiValueConverter;
  Inject<songconfig::SongConfig> songConfig;
};

}  // namespace lumaro
