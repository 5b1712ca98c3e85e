#pragma once

namespace lumaro {

void BindBootstrapAttribution(DiContainer& bootstrap);
void BindSessionAttribution(DiContainer& session);

}  // namespace lumaro
