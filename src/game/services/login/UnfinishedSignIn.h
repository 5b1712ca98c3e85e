#pragma once

namespace lumaro {

// Remembers the device's account token while the player signs in with an outside identity. The server may answer with
// the token of another account, and the player chooses between the two later. If the game ends before that choice, the
// next login returns to the account that the device had.
struct UnfinishedSignIn {
  static void Begin();
  static void End();   // the player has chosen, or there was nothing to choose
  static bool Undo();  // false: every sign-in was finished
};

}  // namespace lumaro
