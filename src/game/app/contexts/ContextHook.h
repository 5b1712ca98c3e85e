#pragma once

namespace lumaro {

class DiContext;

// Called for every context after its installers have run, and before its services are made.
// The developer tools bind their services with it, because the installers must not know them.
inline Static<Callback<DiContext&>> afterContextInstallers;

}  // namespace lumaro
