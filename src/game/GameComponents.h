#pragma once

namespace lumaro {

// Registers all components and assets, so that templates can use them. Call this once, before the first template is
// read.
void RegisterGameComponents();

}  // namespace lumaro
