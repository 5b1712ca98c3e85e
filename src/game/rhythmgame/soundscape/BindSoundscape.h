#pragma once

namespace lumaro {

// What the app sounds like from its first screen on; the equaliser, which needs the app; and the music of the menus.
void BindBootstrapSoundscape(DiContainer& bootstrap);
void BindAppSoundscape(DiContainer& app);
void BindSessionSoundscape(DiContainer& session);

}  // namespace lumaro
