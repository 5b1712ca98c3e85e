#pragma once

namespace lumaro {

// Makes the components of a song known to templates. Once, before the first of them is read.
void RegisterSongComponents();

}  // namespace lumaro
