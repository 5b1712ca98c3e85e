#pragma once

namespace lumaro {

// Stores the device's account token while the player signs in with an external identity. The server may answer with the
// token of another account, and the player selects one of the two accounts later. If the game ends before that, the
// next login returns to the device's old account.
struct UnfinishedSignIn {
  static void Begin();
  static void End();   // the player has made a choice, or there was nothing to choose
  static bool Undo();  // returns false if no sign-in was unfinished
};

}  // namespace lumaro
