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

// Dispatched after the notes of the playing beatmap were replaced.
class BeatmapUpdatedSignal final : public Signal<> {};

// Replaces the notes of the playing song with those from the workstation. The song continues at its current time.
// If the text has mistakes, nothing changes and a popup lists them.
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
