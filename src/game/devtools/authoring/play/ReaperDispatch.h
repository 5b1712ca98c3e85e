#pragma once
#include "game/devtools/authoring/link/ReaperSignals.h"

namespace lumaro {

class GameController;
class ReaperInstructionCache;

struct ReaperLoadTrackEvent {
  std::string TrackName;
};
struct ReaperBeatmapChangedEvent {
  std::string MidiData;  // the beatmap text, which MidiCommandsParser reads
};

// Converts the workstation's instructions to signals. The menus and a song each have their own dispatcher.
class IReaperDispatch {
 public:
  virtual ~IReaperDispatch() = default;
  // false: the instruction must wait, for a later frame or for the other dispatcher.
  virtual bool Dispatch(const std::string& instruction) = 0;
};

// The dispatcher of the menus. It can only load a track.
class ReaperLoadBeatmapDispatch final : public Object, public IReaperDispatch {
 public:
  bool Dispatch(const std::string& instruction) override;

 private:
  Inject<ReaperInstructionCache> reaperInstructionCache;
  Inject<Signal<ReaperLoadTrackEvent>> reaperLoadTrackEvent;
};

// The dispatcher of a song. It moves the music and changes the notes. It ignores track names.
class ReaperGameStartDispatch final : public Object, public IReaperDispatch {
 public:
  bool Dispatch(const std::string& instruction) override;

 private:
  Inject<GameController> gameController;
  Inject<ReaperPlaySignal> reaperPlaySignal;
  Inject<ReaperStopSignal> reaperStopSignal;
  Inject<ReaperScrubSignal> reaperScrubSignal;
  Inject<Signal<ReaperBeatmapChangedEvent>> beatmapChangedEvent;
};

}  // namespace lumaro
