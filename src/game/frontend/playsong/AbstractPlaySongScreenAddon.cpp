#include "game/frontend/playsong/AbstractPlaySongScreenAddon.h"

#include "game/frontend/playsong/PlaySongScreen.h"

namespace lumaro {

Task<> AbstractPlaySongScreenAddon::ShowRewards(Ref<PlaySongScreen>) { return {}; }

}  // namespace lumaro
