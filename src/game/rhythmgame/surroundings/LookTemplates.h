#pragma once

namespace lumaro {

// The components of what lies behind and beside a song's track. Their templates are in content/resources/Managed:
// song_behind, song_shadow, song_albumart, song_vfx, and for skins with an accessory song_equaliser and song_fire.
void RegisterLookTypes();

}  // namespace lumaro
