#pragma once

namespace lumaro {

struct RestartEvent {};  // ends the session and starts a new one; the app continues

// The same, but with a loading screen first, because the player has signed in to another account.
struct RestartForThirdPartyLoginChange_Event {};

}  // namespace lumaro
