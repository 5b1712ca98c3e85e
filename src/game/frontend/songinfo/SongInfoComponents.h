#pragma once

namespace lumaro {

void RegisterSongInfoComponents();

}  // namespace lumaro
