#pragma once

namespace lumaro {

// What templates may name of things that sound, or move with the music.
void RegisterSoundComponents();

}  // namespace lumaro
