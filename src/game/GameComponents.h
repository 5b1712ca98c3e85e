#pragma once

namespace lumaro {

// Makes all components and assets known to templates. Once, before the first template is read.
void RegisterGameComponents();

}  // namespace lumaro
