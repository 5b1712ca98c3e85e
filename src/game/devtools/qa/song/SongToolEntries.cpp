/*
 * Fills the console's "Song" menu with entries that act on the injected objects of the current
 * song. Entries for logging and skipping are added one by one, and those for the presets come from
 * a table.
 */
#include "game/devtools/qa/song/SongToolEntries.h"

#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/beatmap/RhythmGameTweakables.h"
#include "game/rhythmgame/play/GameBehaviourController.h"
#include "game/rhythmgame/play/GameController.h"

namespace lumaro {

void SongToolEntries::OnInjected() {
  using Preset = RhythmGameTweakables::TweakablesPreset;
  AddMenu("Song/Log the lessons' state", {this, [this] { gameBehaviourController->Debug_PrintOutStates(); }});
  AddMenu("Song/Log the chart's overrides",
          {this, [this] { Logger::LogCh("Game", beatmapInstance->GetBeatmapOverridableInfo()); }});
  AddMenu("Song/Skip to the last notes", {this, [this] { gameController->SkipToNearlyEndOfSong(); }});
  static constexpr struct {
    const char* name;
    Preset preset;
  } kPresets[] = {
      {"Everything", Preset::AllActive},
      {"For beatmapping", Preset::Beatmapping},
      {"For beatmapping, without effects", Preset::BeatmappingNoWhizzbangs}};
  // "Everything" becomes "Song/Show/Everything". Each callback keeps its own copy of the preset,
  // because the loop variable does not outlive its turn.
  for (const auto& each : kPresets)
    AddMenu(
        Concat("Song/Show/", each.name), {this, [this, preset = each.preset] { tweakables->SelectPreset(preset); }});
}

}  // namespace lumaro
