#pragma once

namespace lumaro {

// What lies behind and beside a song's track, as templates of the asset catalogue: song_behind, the first camera with
// the box; song_shadow; song_albumart; song_vfx with the equaliser of songs whose skin names no accessory; for skins
// that do, song_equaliser and song_fire.
void ProvideLookTemplates();

}  // namespace lumaro
