#pragma once

namespace lumaro {

void BindTutorials(DiContainer& session);
void RegisterTutorialComponents();

}  // namespace lumaro
