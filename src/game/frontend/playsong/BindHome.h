#pragma once

namespace lumaro {

void BindHome(DiContainer& frontend);  // the home screen, and all that shows or offers its songs
void RegisterHomeComponents();

}  // namespace lumaro
