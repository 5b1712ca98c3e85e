#pragma once
#include "data/Record.h"

namespace lumaro::logic {

// Raised on the phone after a command has changed the profile.
struct CommandDone {
  Ptr<DrovikItem> Command;  // the record of the command or the request
};

}  // namespace lumaro::logic
