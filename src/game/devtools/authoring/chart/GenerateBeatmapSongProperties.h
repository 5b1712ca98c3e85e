#pragma once
#include "game/devtools/authoring/chart/MidiBuildResult.h"
#include "game/devtools/authoring/chart/MidiRecords.h"
#include "game/devtools/authoring/chart/MidiValueConverter.h"
#include "model/config/songs.h"
#include "model/songconfig.h"

namespace lumaro {

// Reads from the workstation's text what it says of the song as a whole.
class GenerateBeatmapSongProperties final : public Object {
 public:
  int GetSilentBeat(const std::vector<MidiCCData>& continuousControllers) const;
  float GetTempo(const std::vector<TempoMidiData>& tempos, MidiBuildResult& result) const;  // beats per minute
  int GetTimeSignature(const std::vector<TempoMidiData>& tempos) const;
  std::string GetLyrics(const std::vector<LyricsMidiData>& lyrics) const;
  config::SongDifficulty* GetDifficulty(const std::vector<MidiCCData>& continuousControllers) const;  // or none

 private:
  Inject<MidiValueConverter> midiValueConverter;
  Inject<songconfig::SongConfig> songConfig;
};

}  // namespace lumaro
