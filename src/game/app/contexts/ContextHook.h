#pragma once

namespace lumaro {

class DiContext;

// Called for every context after its installers have run, and before its services are made.
// The tools for developers and authors bind their services with it, because the installers must not know them.
inline Static<std::vector<Callback<DiContext&>>> afterContextInstallers;

}  // namespace lumaro
