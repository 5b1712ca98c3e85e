#pragma once

namespace lumaro {

enum class ScreenLayer { Dialog, Top, HUD, Bottom, Debug };  // the layers of the canvas

}  // namespace lumaro
