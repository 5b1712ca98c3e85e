#pragma once

namespace lumaro {

// How strict a song is. The defaults are for songs without tutorials and without soft fail.
struct GameBehaviourOptions final : Object {
  bool BlockAndStop = false;   // the song stops at the next note and waits for the player
  bool FailOnMiss = true;      // the song ends if a note is missed or not finished
  bool RewindOnMiss = false;   // the song rewinds to a missed note and waits there
  bool FailOnWrongTap = true;  // the song ends if a touch hits no note

  void Set(const GameBehaviourOptions& other) {
    BlockAndStop = other.BlockAndStop;
    FailOnMiss = other.FailOnMiss;
    RewindOnMiss = other.RewindOnMiss;
    FailOnWrongTap = other.FailOnWrongTap;
  }
};

}  // namespace lumaro
