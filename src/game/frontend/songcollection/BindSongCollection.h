#pragma once

namespace lumaro {

void BindSongCollection(DiContainer& frontend);
void RegisterSongCollectionComponents();

}  // namespace lumaro
