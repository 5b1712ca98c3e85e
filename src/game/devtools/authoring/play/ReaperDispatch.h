#pragma once
#include "game/devtools/authoring/link/ReaperSignals.h"

namespace lumaro {

class GameController;
class ReaperInstructionCache;

struct ReaperLoadTrackEvent {
  std::string TrackName;
};
struct ReaperBeatmapChangedEvent {
  std::string MidiData;  // the beatmap text; MidiCommandsParser reads it
};

// Turns the workstation's instructions into signals. Menus and song understand different ones.
class IReaperDispatch {
 public:
  virtual ~IReaperDispatch() = default;
  virtual bool Dispatch(const std::string& instruction) = 0;  // false: it waits for another context, or for later
};

// In the menus only a track can be loaded.
class ReaperLoadBeatmapDispatch final : public Object, public IReaperDispatch {
 public:
  bool Dispatch(const std::string& instruction) override;

 private:
  Inject<ReaperInstructionCache> reaperInstructionCache;
  Inject<Signal<ReaperLoadTrackEvent>> reaperLoadTrackEvent;
};

// In a song the workstation moves the music and changes the notes. A track name is ignored there.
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
