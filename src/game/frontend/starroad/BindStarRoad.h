#pragma once

namespace lumaro {

void BindStarRoad(DiContainer& frontend);
void RegisterStarRoadComponents();

}  // namespace lumaro
