#pragma once

namespace lumaro {

// How strict the song is. The defaults are those of a song without any tutorial and without soft fail.
struct GameBehaviourOptions final : Object {
  bool BlockAndStop = false;   // the song stops at the next note and waits for the player's touch
  bool FailOnMiss = true;      // a note that leaves the screen, or a movement left unfinished, ends the song
  bool RewindOnMiss = false;   // the song goes back to a missed note and waits there
  bool FailOnWrongTap = true;  // a touch that hits no note ends the song

  void Set(const GameBehaviourOptions& other) {
    BlockAndStop = other.BlockAndStop;
    FailOnMiss = other.FailOnMiss;
    RewindOnMiss = other.RewindOnMiss;
    FailOnWrongTap = other.FailOnWrongTap;
  }
};

}  // namespace lumaro
