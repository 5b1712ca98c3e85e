#pragma once

namespace lumaro {

class DiContext;

// These functions are called for every context after its installers have run and before its services are created.
// The tools for developers and authors use them to bind their services, because the installers must not include those
// tools.
inline Static<std::vector<Callback<DiContext&>>> afterContextInstallers;

}  // namespace lumaro
