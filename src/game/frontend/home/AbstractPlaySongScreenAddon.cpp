#include "game/frontend/home/AbstractPlaySongScreenAddon.h"

#include "game/frontend/home/PlaySongScreen.h"

namespace lumaro {

Task<> AbstractPlaySongScreenAddon::ShowRewards(Ref<PlaySongScreen>) { return {}; }

}  // namespace lumaro
