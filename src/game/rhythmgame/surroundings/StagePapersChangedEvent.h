#pragma once
#include "art/Papers.h"

namespace lumaro {

// Fired in each frame in which the light box changes its papers, so that the track can follow. It happens at the
// beginning and the end of a chorus.
struct StagePapersChangedEvent {
  Papers papers;
};

}  // namespace lumaro
