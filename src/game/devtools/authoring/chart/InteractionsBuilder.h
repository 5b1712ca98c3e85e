#pragma once
#include "game/devtools/authoring/chart/MidiBuildResult.h"
#include "game/devtools/authoring/chart/MidiRecords.h"
#include "game/devtools/authoring/chart/MidiValueConverter.h"
#include "model/beatmapsconfig.h"

namespace lumaro {

// Turns the workstation's notes and controllers into a beatmap's notes, stars, curves and visual impacts.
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
