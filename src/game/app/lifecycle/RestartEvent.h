#pragma once

namespace lumaro {

struct RestartEvent {};  // ends the session and starts a new one; the app goes on

}  // namespace lumaro
