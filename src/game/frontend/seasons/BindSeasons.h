#pragma once

namespace lumaro {

void BindSeasons(DiContainer& frontend);
void RegisterSeasonComponents();

}  // namespace lumaro
