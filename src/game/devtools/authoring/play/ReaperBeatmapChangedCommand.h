#pragma once
#include "core/injection/SignalCommand.h"
#include "game/devtools/authoring/play/ReaperDispatch.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class BeatmapPlayer;
class CreateBeatmapFromMidi;
class MusicPlayerPlaybackTime;
class SongBreaks;
struct BeatmapBuilderData;
struct MidiBuildResult;
struct ShowPopupWithButtonsEvent;

// The playing beatmap has been built anew.
class BeatmapUpdatedSignal final : public Signal<> {};

// Replaces the playing notes by those of the workstation. The song goes on from where it is.
// A text with mistakes changes nothing: a popup names them.
class ReaperBeatmapChangedCommand final : public SignalCommand<ReaperBeatmapChangedEvent> {
 public:
  void Execute(const ReaperBeatmapChangedEvent& event) override { OnReaperBeatmapChangedSignal(event.MidiData); }

 private:
  void OnReaperBeatmapChangedSignal(const std::string& beatmapString);
  void ReportErrors(const MidiBuildResult& result);
  Ptr<config::BeatmapTemplate> SetBeatmapTemplate(const BeatmapBuilderData& built);

  Inject<BeatmapInstance> beatmapInstance;
  Inject<BeatmapPlayer> beatmapPlayer;
  Inject<BeatmapUpdatedSignal> beatmapUpdatedSignal;
  Inject<config::GameConfig> gameConfig;
  Inject<CreateBeatmapFromMidi> createBeatmapFromMidi;
  Inject<logic::GameSetup> gameSetup;
  Inject<MusicPlayerPlaybackTime> musicPlayerPlaybackTime;
  Inject<Signal<ShowPopupWithButtonsEvent>> popupSignal;
  Inject<SongBreaks> songBreaks;
};

}  // namespace lumaro
