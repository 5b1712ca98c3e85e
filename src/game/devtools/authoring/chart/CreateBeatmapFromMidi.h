#pragma once
#include "game/devtools/authoring/chart/GenerateBeatmapSongProperties.h"
#include "game/devtools/authoring/chart/InteractionsBuilder.h"
#include "game/devtools/authoring/chart/MidiCommandsParser.h"

namespace lumaro {

struct BeatmapBuilderData {
  Ptr<beatmapsconfig::BeatmapInteractionsTemplate> Interactions;
  int SilentBeats = 0;
  float Tempo = 0;                             // beats per minute
  int TimeSignature = 0;                       // beats in a bar
  std::string Lyrics;                          // the beatmap's description
  Ptr<config::SongDifficulty> SongDifficulty;  // null when the text has no difficulty
};

// Creates a beatmap from the text that the workstation sends. The author's mistakes are added to the result.
class CreateBeatmapFromMidi final : public Object {
 public:
  BeatmapBuilderData Create(const std::string& text, MidiBuildResult& result) const;

 private:
  Inject<MidiCommandsParser> midiCommandsParser;
  Inject<InteractionsBuilder> interactionsBuilder;
  Inject<GenerateBeatmapSongProperties> beatmapSongProperties;
};

}  // namespace lumaro
