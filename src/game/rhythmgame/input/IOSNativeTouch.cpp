#include "game/rhythmgame/input/IOSNativeTouch.h"

#include "engine/Single.h"

namespace lumaro {

IOSNativeTouch::TouchCallback& IOSNativeTouch::OnTouch() { return Single<TouchCallback>(); }

}  // namespace lumaro
