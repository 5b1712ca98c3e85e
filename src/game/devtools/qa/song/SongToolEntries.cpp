#include "game/devtools/qa/song/SongToolEntries.h"

#include "game/rhythmgame/beatmap/RhythmGameTweakables.h"
#include "game/rhythmgame/tutorials/GameBehaviourController.h"

namespace lumaro {

void SongToolEntries::OnInjected() {
  using Preset = RhythmGameTweakables::TweakablesPreset;
  AddMenu("Song/Log the lessons' state", {this, [this] { gameBehaviourController->Debug_PrintOutStates(); }});
  static constexpr struct {
    const char* name;
    Preset preset;
  } kPresets[] = {
      {"Everything", Preset::AllActive},
      {"For beatmapping", Preset::Beatmapping},
      {"For beatmapping, without effects", Preset::BeatmappingNoWhizzbangs}};
  for (const auto& each : kPresets)
    AddMenu(
        Concat("Song/Show/", each.name), {this, [this, preset = each.preset] { tweakables->SelectPreset(preset); }});
}

}  // namespace lumaro
