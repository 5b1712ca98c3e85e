/*
 * Joins four injected signals to private handlers that act on the shared playback time and the
 * song breaks. The listeners are added in OnInjected, and a pause left by a stop signal is
 * released in OnDiDestroyed.
 */
#pragma once
#include "game/devtools/authoring/link/ReaperConnection.h"
#include "game/devtools/authoring/link/ReaperSignals.h"
#include "game/rhythmgame/play/IReaperGameController.h"

namespace lumaro {

class MusicPlayerPlaybackTime;
class NoxAudio;
class SongBreaks;

// Plays, stops and moves the song when the workstation does.
class ReaperGameController final : public Object, public IReaperGameController, public IDiDestroyedHandler {
 public:
  // Answers from the stored copy, which is as fresh as the last state signal.
  bool ReaperConnected() const override { return reaperConnected; }

  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  void OnReaperPlaySignal(float time);
  void OnReaperStopSignal(float time);
  void OnReaperScrubSignal(float time);
  void OnReaperConnectionStateChangedSignal(ReaperConnectionState connectionState);
  void ReleaseMusic();

  Inject<config::GameConfig> gameConfig;
  Inject<IReaperConnection> reaperConnection;
  Inject<MusicPlayerPlaybackTime> musicPlayerPlaybackTime;
  Inject<NoxAudio> noxAudio;
  Inject<SongBreaks> songBreaks;
  Inject<ReaperConnectionStateChangedSignal> reaperConnectionStateChangedSignalListener;
  Inject<ReaperPlaySignal> reaperPlaySignalListener;
  Inject<ReaperStopSignal> reaperStopSignalListener;
  Inject<ReaperScrubSignal> reaperScrubSignalListener;
  // False until OnInjected reads the connection's state. Any state other than Connected makes it
  // false again.
  bool reaperConnected = false;
};

}  // namespace lumaro
