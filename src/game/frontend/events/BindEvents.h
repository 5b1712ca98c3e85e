#pragma once

namespace lumaro {

void BindSessionEvents(DiContainer& session);
void BindFrontendEvents(DiContainer& frontend);
void RegisterEventComponents();

}  // namespace lumaro
