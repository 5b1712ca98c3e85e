#pragma once
#include "art/Papers.h"

namespace lumaro {

// Fired in each frame in which the light box changes its papers, so that the track can follow. It happens at the
// beginning and the end of a chorus.
struct StagePapersChangedEvent {
  Papers papers;
  float chorus = 0;  // 0: the song's own papers; 1: those of a chorus
};

}  // namespace lumaro
