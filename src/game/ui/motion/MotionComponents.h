#pragma once

namespace lumaro {

// What templates may name of things that move.
void RegisterMotionComponents();

}  // namespace lumaro
