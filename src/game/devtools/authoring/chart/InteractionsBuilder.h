#pragma once
#include "game/devtools/authoring/chart/MidiBuildResult.h"
#include "game/devtools/authoring/chart/MidiRecords.h"
#include "game/devtools/authoring/chart/MidiValueConverter.h"
#include "model/beatmapsconfig.h"

namespace lumaro {

// Converts the workstation's notes and controllers to the notes, stars, curves and visual impacts of a beatmap.
class InteractionsBuilder final : public Object {
 public:
  Ptr<beatmapsconfig::BeatmapInteractionsTemplate> Generate(
      const std::vector<MidiNoteData>& notes, const std::vector<MidiCCData>& continuousControllers,
      MidiBuildResult& result) const;

 private:
  class Build;

  Inject<MidiValueConverter> midiValueConverter;
  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
