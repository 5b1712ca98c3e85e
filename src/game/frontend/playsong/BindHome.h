#pragma once

namespace lumaro {

void BindHome(DiContainer& frontend);  // the home screen, its shuffle, and the dialogs about its song
void RegisterHomeComponents();

}  // namespace lumaro
