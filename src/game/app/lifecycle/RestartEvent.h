#pragma once

namespace lumaro {

struct RestartEvent {};  // ends the session and starts a new one; the app goes on

// The same behind a loading screen: the player has signed in to another account.
struct RestartForThirdPartyLoginChange_Event {};

}  // namespace lumaro
